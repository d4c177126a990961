/*
 * Plays one round by itself: waits a moment, reads the right answer from the question and taps the
 * visible text that matches.
 */
#include "app/play/game_player.h"
#include "games/agile/maths/field.h"

namespace Tovani::Game::Agile::MG {

static void play(app::VirtualPlayer& player) {
    player.wait(1);
    const Question& question = player.the<Field>().round().question();
    const std::string right = question.rightAnswer();
    // The text must also sit in an answer button, since equal text may stand elsewhere.
    for (const auto& text : engine::visibleTexts())
        if (text.text == right && text.object->findAbove<AnswerInGameButton>())
            return player.tapAt(player.at(*text.object));
}

static const app::GamePlayer gamePlayer{"Maths", {.play = play}};

}  // namespace Tovani::Game::Agile::MG
