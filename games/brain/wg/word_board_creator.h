#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <list>
#include <thread>

#include "games/brain/wg/word_board.h"

namespace Tovani::Game::Brain::WG {

/// Lays words out as boards, each on a thread of its own. The game plays only boards that were made beforehand.
class WordBoardCreator {
public:
    enum class State { Processing, DoneSuccess, DoneFailed, Restart };
    using OnBoardFinished = std::function<void(const WordBoard&, State)>;

    /// False when this id is under way. A search that takes `restartTime` milliseconds begins again with a new seed.
    bool StartCreatingBoard(std::string id, std::vector<std::string> words, OnBoardFinished callback,
                            std::optional<int> randomNumberSeed = {}, std::int64_t restartTime = INT64_MAX);
    bool IsCreatingBoard(std::string_view id) const;
    std::vector<std::string> CurrentlyCreatingBoards() const;
    void AbortBoardCreation(std::string_view id);
    void AbortAll() { activeThreads.clear(); }

    void update();  ///< hands finished boards to their callbacks, on the caller's thread

private:
    struct ActiveThread {
        ~ActiveThread() {
            aborted = true;
            if (thread.joinable()) thread.join();
        }
        WordBoard board;  // only its id and words may be read while the worker runs
        OnBoardFinished callback;
        std::int64_t restartTime = 0;
        std::atomic<State> boardState = State::Processing;
        std::atomic<bool> aborted = false;
        std::thread thread;
    };
    std::list<ActiveThread> activeThreads;
};

}  // namespace Tovani::Game::Brain::WG
