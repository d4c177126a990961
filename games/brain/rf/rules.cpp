/*
 * Plays the bounce throw frame by frame. Press puts the ball down and clears the last throw, Throw
 * sets it going once, and each tick moves the figures and then the ball. Hits and endings gather
 * in obstacles.events in the order they happen. Time is counted in ticks alone, so a copied
 * GameManager can be played ahead to learn how a throw will end.
 */
#include "games/brain/rf/rules.h"

#include "platform/kit/rebound.h"

namespace Tovani::Game::Brain::RF {

using engine::Json;

void MoverRotator::update(RoundShape& shape) {
    if (isRotate) shape.turnTo(std::fmod(shape.degrees() + 10 * rotateSpeed * frameTime, 360.0f));
    if (!isMovable) return;
    startTime += 2 * frameTime;
    // The sine starts at its peak, so a slide begins at endPos. A moveSpeed of 0.7 makes 1.4
    // radians a second, about 4.5 seconds there and back.
    shape.at = mix(startPos, endPos, (std::sin(startTime * moveSpeed + engine::pi / 2) + 1) / 2);
}

int Level::DisappearedFiguresQTY() const {
    return static_cast<int>(std::ranges::count(Figures, false, &Figure::NotDisappear));
}

std::optional<Level> Level::read(std::string_view line) {
    const Json node = Json::parse(line).value_or(Json{});
    Level level{{}, toPoint(node["from"]), toPoint(node["to"]), node["wait"].toInt(), node["hint"].toBool(true)};
    for (const Json& item : node["figures"].items()) {
        const auto shape = RoundShape::read(item["shape"]);
        if (!shape) return {};
        level.Figures.push_back({*shape,
                                 item["NotDisappear"].toBool(),
                                 {item.has("rotateSpeed"), item.has("moveSpeed"), item["rotateSpeed"].toFloat(),
                                  item["moveSpeed"].toFloat(), toPoint(item["endPos"]), shape->at}});
    }
    // A level passes only on a hit, so one with nothing to hit could not be won. A line that fails
    // to parse has no figures and ends here too.
    if (level.DisappearedFiguresQTY() == 0) return {};
    return level;
}

std::string Level::written() const {
    Json figures;
    for (const Figure& figure : Figures) {
        Json item = Json::Object{{"shape", figure.shape.written()}};
        if (figure.NotDisappear) item.set("NotDisappear", true);
        if (figure.mover.isRotate) item.set("rotateSpeed", thousandths(figure.mover.rotateSpeed));
        if (figure.mover.isMovable) {
            item.set("moveSpeed", thousandths(figure.mover.moveSpeed));
            item.set("endPos", toJson(figure.mover.endPos));
        }
        figures.add(item);
    }
    return Json(Json::Object{
                    {"figures", figures}, {"from", toJson(from)}, {"to", toJson(to)}, {"wait", wait}, {"hint", Hint}})
        .toText();
}

void Obstacles::HitResponse(int index, Vec2 at) {
    Figure& figure = currentLevel.Figures[index];
    if (figure.NotDisappear) return events.push_back({Event::kicked, index, at});
    figure.isTrigger = true;
    events.push_back({Event::disappeared, index, at, ++hitsQTY});
    CheckForLevelComplete();
}

void Obstacles::CheckForLevelComplete() {
    if (hitsQTY != currentLevel.DisappearedFiguresQTY()) return;
    isCurrentLevelPassed = true;
    events.push_back({Event::passed});
}

void Obstacles::Reset() {
    // A passed level stays passed: the ball flying out afterwards, or a new press, brings no
    // figure back.
    if (isCurrentLevelPassed) return;
    hitsQTY = 0;
    for (Figure& figure : currentLevel.Figures) figure.isTrigger = figure.touching = false;
}

bool GameManager::Press(Vec2 posPress) {
    const auto under = [=](const Figure& figure) { return figure.shape.touches(posPress, 0).has_value(); };
    // Refused before anything changes, so a bad press leaves a throw in flight alone.
    if (!bounds.contains(posPress) || std::ranges::any_of(obstacles.currentLevel.Figures, under)) return false;
    ball.position = posPress;
    isBallThrown = false;
    ResetLevel();
    return true;
}

bool GameManager::Throw(Vec2 point) {
    // A point within 0.14 of the ball is refused, which also keeps a zero vector from being
    // normalized.
    if (isBallThrown || distance(point, ball.position) < ball.BallRadius * 0.5f) return false;
    ball.direction = (point - ball.position).normalized();
    return isBallThrown = ball.CanMove = true;
}

void GameManager::ResetLevel() {
    ball.IsReflected = ball.CanMove = false;
    obstacles.Reset();
}

void GameManager::tick() {
    for (Figure& figure : obstacles.currentLevel.Figures) figure.mover.update(figure.shape);
    if (ball.CanMove) moveBall();
}

void GameManager::moveBall() {
    constexpr float step = BallBehaviour::speed * 0.02f, radius = BallBehaviour::BallRadius / 2;
    ball.position += ball.direction * step;
    auto& figures = obstacles.currentLevel.Figures;
    for (int i = 0; i < std::ssize(figures); ++i) {
        if (figures[i].isTrigger) continue;
        const auto contact = figures[i].shape.touches(ball.position, radius);
        // Remembers contact from frame to frame, so a ball that stays in touch for several frames
        // reports one hit.
        const bool touched = std::exchange(figures[i].touching, contact.has_value());
        if (!contact) continue;
        // It turns where it met the figure, within the step. One that overtakes it from behind doesn't turn it.
        if (const float closing = dot(ball.direction, contact->normal); closing < 0) {
            // With a width of -0.02 and a closing of -0.5 the ball goes back 0.04, turns, and
            // covers the same 0.04 on its new way, so the frame's path stays 0.07 long.
            const float beyond = std::min(step, contact->width / closing);
            ball.position -= ball.direction * beyond;
            // The normal is asked for again at the place of contact, as near a round corner it can
            // differ from the one further in.
            rebound(ball.direction, figures[i].shape.gapTo(ball.position).normal);
            ball.direction = ball.direction.normalized();
            ball.position += ball.direction * beyond;
        }
        ball.IsReflected = true;
        if (!touched) obstacles.HitResponse(i, ball.position - contact->normal * radius);
    }
    const Rect room = bounds.grown(-radius);
    if (room.contains(ball.position)) return;
    // Sent before ResetLevel, which sets hitsQTY back to zero unless the level is passed.
    obstacles.events.push_back({Event::stopped, -1, ball.position, obstacles.hitsQTY});
    ResetLevel();
}

}  // namespace Tovani::Game::Brain::RF
