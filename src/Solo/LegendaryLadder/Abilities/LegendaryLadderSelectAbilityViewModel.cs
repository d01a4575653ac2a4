namespace Lexaloo.Solo;

/// <summary>One of three abilities can be picked before a game. For beating an opponent there is one more.</summary>
public sealed class LegendaryLadderSelectAbilityViewModel
    : LegendaryLadderGameDialogViewModel,
        IBackButtonHandler,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private const int Middle = 1;
    private const float OtherScale = 0.72f;
    private const float Gap = 8;
    private const float MoveSeconds = 0.15f;

    private IReadOnlyList<LegendaryLadderAbility> _offered = [];
    private readonly Observable<bool> _isPicking = new(false);
    private int? _selected;
    private Action? _picked;

    /// <summary>From left to right.</summary>
    [Set, RequireField]
    public Box[] Cards { get; set; } = [];

    /// <summary>The game was won, and there is nothing to choose. One that ends with the ladder was still to begin.</summary>
    public bool IsBonusScreen { get; private set; }

    public string TitleKey => IsBonusScreen ? "ll_bonus_title" : "ll_select_title";

    public string BodyKey => IsBonusScreen ? "ll_bonus_body" : "ll_select_body";

    public string ButtonKey => IsBonusScreen ? "ll_bonus_button" : "ll_select_button";

    public LegendaryLadderAbility? Card1Ability => IsBonusScreen ? null : _offered.ElementAtOrDefault(0);

    public LegendaryLadderAbility? Card2Ability => _offered.ElementAtOrDefault(IsBonusScreen ? 0 : 1);

    public LegendaryLadderAbility? Card3Ability => IsBonusScreen ? null : _offered.ElementAtOrDefault(2);

    public bool Card1Selected => _selected == 0;
    public bool Card2Selected => _selected == 1;
    public bool Card3Selected => _selected == 2;

    public bool IsWaitingForSelectResponse => _isPicking.Value;

    public bool SelectButtonEnabled => _selected is not null && !IsWaitingForSelectResponse;

    public void OnCard1Clicked() => Choose(0);

    public void OnCard2Clicked() => Choose(1);

    public void OnCard3Clicked() => Choose(2);

    public void OnSelectButtonClicked()
    {
        if (!SelectButtonEnabled)
            return;
        if (IsBonusScreen)
            Close();
        else
            Take(_offered[_selected!.Value]).DoNotAwait(Log<LegendaryLadderSelectAbilityViewModel>.Instance);
    }

    /// <summary>The game can't begin without one.</summary>
    public bool OnBackButton() => true;

    /// <summary>When the ladder ends there is no game to pick one for, nor when another device has gone on with it.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (
            IsBonusScreen
            || Ladder.IsChallengeActive && (IsWaitingForSelectResponse || Ladder.ShouldSelectAbility(Game!))
        )
            return;
        Events.End();
        Leave().DoNotAwait(Log<LegendaryLadderSelectAbilityViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameModel, Action?>(data, out var game, out _picked))
            return;
        Take(game);
        IsBonusScreen = game.IsGameOver;
        _offered = IsBonusScreen
            ? Ladder.GetBonusAbility(Level) is { } bonus
                ? [bonus]
                : []
            : Ladder.NormalAbilityChoices?.Abilities ?? [];
        _selected = Middle;
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Arrange(0);
        if (IsBonusScreen)
            LegendaryLadderTaxonomy.TrackPlayerIsGrantedBonusAbility(game, _offered);
        else
            LegendaryLadderTaxonomy.TrackPlayerViewsAbilityChoiceScreen();
    }

    private void Choose(int card)
    {
        if (IsBonusScreen || IsWaitingForSelectResponse || _selected == card)
            return;
        _selected = card;
        Arrange(MoveSeconds);
        LegendaryLadderTaxonomy.TrackPlayerClicksAbilityCard(_offered[card].Id);
    }

    /// <summary>The chosen one is larger, and the others make room.</summary>
    private void Arrange(float seconds)
    {
        var widths = Cards.Select((card, place) => card.Area.Width * ScaleOf(place)).ToArray();
        var left = -(widths.Sum() + Gap * (Cards.Length - 1)) / 2;
        for (var place = 0; place < Cards.Length; place++)
        {
            Cards[place].ScaleTo(ScaleOf(place), seconds);
            Cards[place].SlideTo(Axis.X, left + widths[place] / 2, seconds);
            left += widths[place] + Gap;
        }
        NotifyEverything();
    }

    private float ScaleOf(int card) => card == _selected ? 1 : OtherScale;

    private async Task Leave()
    {
        using var pause = _isPicking.Begin();
        NotifyEverything();
        // The power that was picked elsewhere is in the game by now.
        if (Ladder.IsChallengeActive)
            await ModelRoot.GamesManager.ResyncGame(Game!.Id!.Value);
        Close();
        if (!Ladder.IsChallengeActive)
            ModelRoot.LegendaryLadderUIManager.Leave();
    }

    private async Task Take(LegendaryLadderAbility ability)
    {
        _isPicking.Value = true;
        NotifyEverything();
        LegendaryLadderTaxonomy.TrackPlayerClicksSelectAbilityButton(ability.Id);
        // It stays until the board lies behind it, and takes no other choice.
        if (await ModelRoot.LegendaryLadderUIManager.SelectAbility(ability, Game!))
        {
            _picked?.Invoke();
            return;
        }
        _isPicking.Value = false;
        NotifyEverything();
    }
}
