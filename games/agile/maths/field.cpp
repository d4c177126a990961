/*
 * Runs the maths game on screen: it shows the questions of GameManager, turns presses into
 * verdicts and lets the time run down. startRun creates the rules object and ask puts its question
 * on the keys. A right answer schedules the next question, while update drains the bar and ends
 * the run once it is empty. Outside play, neither answers nor time reach the rules.
 */
#include "games/agile/maths/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "games/agile/maths/title_blocks.h"
#include "platform/account/network.h"
#include "platform/account/notices.h"
#include "platform/kit/scenery/stripes.h"

namespace Tovani::Game::Agile::MG {

using namespace engine;

namespace {

constexpr float width = 984, questionChange = 0.21f, flashTime = 0.3f;

}  // namespace

void Field::awake() {
    // Scaled to nothing until the first run, when GoIn brings it to full size.
    object().stretched().scaled(0);
    pencil = object().child("Pencil").sized(width, 76).at(0, 600).add<Pencil>(shell.palette);

    face = object().child("Friend").at(-width / 2 + 150, 292).add<look::Friend>("nerd-face", 220);
    levelText = object().child("Level").sized(310, 108).at(width / 2 - 185, 404);
    levelText->add<look::Drawing>([this](Painter& p, Rect box) {
        p.roundBox(box, box.h / 2, look::paper);
        // Before the first run there is no game to ask, so the label reads Level 1.
        p.text(concat("Level ", game ? game->level() : 1), box.centre(),
               look::round(look::sectionSize, shell.palette.deep));
    });

    sheet = object().child("Sheet").sized(width, 420).at(0, 90);
    sheet->add<look::Drawing>([this](Painter& p, Rect box) { drawSheet(p, box); });

    for (size_t i = 0; i < answerLabels.size(); ++i) {
        // Keys 0 and 1 form the upper row, the left one first. Centres at 252 and widths of 480
        // put the outer sides at 492, flush with the sheet.
        Object& o = object().child("Answer").sized(480, 232).at(i % 2 ? 252 : -252, i < 2 ? -286 : -560);
        answerLabels[i] = o.add<AnswerInGameButton>(shell.palette, [this](AnswerInGameButton& key) { answer(key); });
    }
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
}

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    panel.space(92).add<AnimTitle>(shell.palette, "MATHGAME");
}

void Field::GoIn(float time, float delay) { object().scaleTo(1, time, ease::linear).delay(delay); }

void Field::startRun() {
    if (!Util::CheckNet()) toast("请检查网...");
    GoIn(0.2f, 0.2f);
    // Built in place, because GameManager holds a reference and can't be assigned. Its constructor
    // already chooses the first question, so ask only has to show it.
    game.emplace(dice());
    shell.user().set("level", game->level());
    face->cheerUp();
    ask();
}

void Field::ask() {
    const Question& question = game->question();
    for (size_t i = 0; i < answerLabels.size(); ++i) answerLabels[i]->text = question.answers[i];
    // Undoes the fade that a right answer started on the previous question.
    sheet->setAlpha(1);
    look::pop(sheet->scaled(1));
}

void Field::answer(AnswerInGameButton& key) {
    if (!game || !shell.playing()) return;
    // Read before OnClicked, which may raise it.
    const int level = game->level();
    const auto verdict = game->OnClicked(key.text);
    // Presses between a right answer and the next question end here, without sound or flash.
    if (verdict == GameManager::Answer::Ignored) return;
    flashing = flashTime;
    if (verdict == GameManager::Answer::Wrong) {
        flash = look::berry;
        sounds().play("fail");
        look::refuse(key.object());
        look::refuse(face->object());
        return;
    }
    flash = look::leaf;
    auto& user = shell.user();
    user.score = game->score();
    user.set("level", game->level());
    // Scores 1 to 5 play variants 1 to 5 and score 6 starts again at 1, so variant 5 goes with
    // each new level.
    sounds().play("correct", {.variant = (game->score() - 1) % 5 + 1});
    face->hop();
    bursts->crumbs(pencil->object().position().xy() + pencil->tip(), shell.palette.field, 8);
    for (auto& each : answerLabels) each->object().punch(0.04f, 0.18f);
    if (game->level() > level) {
        look::swell(*levelText);
        look::shoutOut(*levelText, {-60, 100}, concat("Level ", game->level()), shell.palette);
        sounds().play("star");
    }
    sheet->fadeTo(0.25f, questionChange);
    // ChooseOperator goes first, as ask only displays the current question. The bar keeps draining
    // during this pause.
    after(questionChange, [this] {
        game->ChooseOperator();
        ask();
    });
}

void Field::update() {
    // Ahead of the guard, so that a flash still fades when play has stopped.
    flashing = std::max(0.0f, flashing - Time::delta);
    if (!game || !shell.playing()) return;
    const bool empty = game->pass(Time::delta);
    pencil->share = game->time() / GameManager::timeTotalGame;
    if (!empty) return;
    stopRoutines();
    face->droop();
    const auto level = [this](look::Panel& result) {
        // The stored level is up to date, because startRun and each right answer write it.
        result.text(concat("Level ", shell.user().number("level")), look::round(look::sectionSize));
        result.space(84).add<AnimTitle>(shell.palette, "GAMEOVER");
    };
    shell.endRun({.reason = "时间用完了", .more = level, .delay = 0.9f});
}

void Field::draw(Painter& p) {
    if (flashing > 0) p.rect(object().rect(), mix(shell.palette.field, flash, 0.6f).alpha(flashing / flashTime));
}

void Field::drawSheet(Painter& p, Rect box) const {
    look::floatShadow(p, box, 40);
    p.roundBox(box, 40, white);
    const Color lines = mix(white, shell.palette.pop, 0.16f);
    drawChecks(p, box, 3, 48, lines);
    // Before the first run only the empty squared sheet is drawn.
    if (!game) return;

    struct Place {
        Term term;
        float x, width;
    };
    constexpr Place places[]{
        {Term::First, -358, 200}, {Term::Sign, -172, 150}, {Term::Second, 14, 200}, {Term::Result, 358, 200}};
    const Question& question = game->question();
    const bool over = !shell.playing() && game->time() <= 0;  // the answer comes to light
    for (auto [term, x, space] : places) {
        const Vec2 place = box.centre() + Vec2{x, 0};
        const bool hidden = term == question.hidden;
        if (hidden) {
            const float breath = 6 * static_cast<float>(std::sin(Time::now * 5));
            p.roundBox(Rect::centred(place, {space + breath, 226 + breath}), 44, shell.palette.pop);
        }
        TextStyle style = look::round(150, hidden ? white : look::ink);
        style.width = space - 12;
        drawTerm(p, over ? question.text(term) : question.shown(term), place, style);
    }
    // The equals sign spans 150 to 222, which leaves 36 on either side: the second number's place
    // ends at 114 and the result's starts at 258.
    for (float y : {-20.0f, 20.0f}) p.line(box.centre() + Vec2{150, y}, box.centre() + Vec2{222, y}, 19, look::ink2);
}

}  // namespace Tovani::Game::Agile::MG
