/*
 * Decides whether a challenge's end makes ChallengesManager fetch its successor: only Classic
 * does.
 */
namespace Lexaloo.Game;

public enum ChallengeGroup
{
    Classic = 1,
    Personal = 2,
}
