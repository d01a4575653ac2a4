using System.Numerics;

namespace Lexaloo.Goals;

/// <summary>Slides the season's level out of the way of who scrolls down. At the top of the list it is back.</summary>
public sealed class RewardsPassHeaderAnimator : Component
{
    /// <summary>The height of the level.</summary>
    private const float Way = 62;

    private const float WayToFade = 40;

    private float _way;
    private float _cut;
    private float _reach;

    [Set, RequireField]
    public LiteScrollRect GoalsList { get; set; } = null!;

    /// <summary>Through which the player sees the goals.</summary>
    [Set, RequireField]
    public Box GoalsWindow { get; set; } = null!;

    [Set, RequireField]
    public LiteScrollRect RewardsList { get; set; } = null!;

    [Set, RequireField]
    public List<Box> Header { get; set; } = [];

    /// <summary>Where the player chooses a list.</summary>
    [Set, RequireField]
    public List<Graphic> Tabs { get; set; } = [];

    /// <summary>What would lie over the title, or be cut.</summary>
    [Set, RequireField]
    public List<Group> Fading { get; set; } = [];

    /// <summary>The player sees the other list.</summary>
    public void Follow()
    {
        TakeTapsAbove(0);
        Slide(Math.Clamp((GoalsList.Object.IsActive ? GoalsList : RewardsList).Offset, 0, Way));
        CutGoals(0);
    }

    /// <summary>Something comes to the level, until the player scrolls on. The goals stay where they are, below the tabs.</summary>
    public void ShowAll()
    {
        // A finger may be on its way to where the tabs have been until now, and the level takes no tap.
        TakeTapsAbove(_way);
        Slide(0);
        CutGoals(Way);
    }

    protected override void OnCreated()
    {
        GoalsList.OnValueChanged.Raised += Follow;
        RewardsList.OnValueChanged.Raised += Follow;
    }

    protected override void OnDestroyed()
    {
        GoalsList.OnValueChanged.Raised -= Follow;
        RewardsList.OnValueChanged.Raised -= Follow;
    }

    private void Follow(Vector2 position)
    {
        // While the list goes to the next goal by itself, the tabs stay where they have just come to.
        if (_cut == 0 || GoalsList.CurrentState != LiteScrollRect.State.Disabled)
            Follow();
    }

    private void TakeTapsAbove(float height)
    {
        foreach (var tab in Tabs)
            tab.TouchPadding = tab.TouchPadding with { Top = tab.TouchPadding.Top + _reach - height };
        _reach = height;
    }

    private void CutGoals(float height)
    {
        var more = new Vector2(0, height - _cut);
        _cut = height;
        GoalsWindow.OffsetMax -= more;
        GoalsList.Box!.OffsetMax += more;
    }

    private void Slide(float way)
    {
        // The bar above may have another height since.
        foreach (var part in Header)
            part.AnchoredPosition += new Vector2(0, way - _way);
        _way = way;
        foreach (var part in Fading)
            part.Alpha = 1 - way / WayToFade;
    }
}
