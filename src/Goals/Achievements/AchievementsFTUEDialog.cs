/*
 * Runs a progress bar and its label from 0 to 10 pages whenever the component is enabled.
 * Disabling stops the routine, and enabling starts a new one from 0.
 */
using System.Collections;

namespace Lexaloo.Goals;

/// <summary>Shows how pages fill a book.</summary>
public sealed class AchievementsFTUEDialog : Component
{
    private const int Pages = 10;
    private const float SecondsToFill = 0.7f;

    private Routine? _filling;

    [Set, RequireField]
    public Picture ProgressBarFill { get; set; } = null!;

    [Set, RequireField]
    public Label FillBarText { get; set; } = null!;

    protected override void OnEnabled() => _filling = StartRoutine(Fill());

    protected override void OnDisabled() => StopRoutine(_filling);

    private IEnumerator Fill()
    {
        // Includes both ends, so there are eleven steps; the full bar comes after ten waits of
        // 0.07 seconds.
        for (var page = 0; page <= Pages; page++)
        {
            ProgressBarFill.Fill = (float)page / Pages;
            FillBarText.Text = $"{page} / {Pages}";
            yield return Wait.Seconds(SecondsToFill / Pages);
        }
    }
}
