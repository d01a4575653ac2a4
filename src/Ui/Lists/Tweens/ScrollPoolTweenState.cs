/*
 * Tells whether a tween controller rests or which animation it runs.
 */
namespace Lexaloo.Ui;

public enum ScrollPoolTweenState
{
    Idle,
    AnimatingIntro,
    AnimatingRemove,
}
