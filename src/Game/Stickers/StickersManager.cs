using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Which stickers the player has, and the one that goes with the tiles on the board.</summary>
public sealed partial class StickersManager
    : InjectableBase,
        INormalMoveCommitProcessor,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>
{
    private const string MoveDataKey = "sticker_identifier";
    private const string DefaultStickerSet = "lxo_sticker_set_core";

    private readonly RemoteStorageFacade<RemoteStorageModel.Stickers> _remote;
    private readonly EconomyManager _economy;
    private readonly GameboardManager _gameboard;
    private readonly ExvoManager _experiments;
    private readonly PlayerStatsManager _statistics;

    public StickersManager(
        RemoteStorageManager remoteStorage,
        EconomyManager economy,
        GameboardManager gameboard,
        ExvoManager experiments,
        PlayerStatsManager statistics,
        MovesManager moves
    )
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.Stickers>();
        (_economy, _gameboard, _experiments, _statistics) = (economy, gameboard, experiments, statistics);
        moves.AddNormalMoveProcessor(NormalMoveProcessorType.Sticker, this);
        Init(economy, experiments, gameboard);
    }

    /// <summary>Whether words can have stickers.</summary>
    public bool IsEnabled => Optimization.IsOn();

    /// <summary>Of the tiles on the board; empty for none.</summary>
    public string SelectedSticker => State?.GetExtraMoveData(MoveDataKey) ?? "";

    /// <summary>The player had pressed "play" before he chose it, so that the move goes on by itself.</summary>
    public bool IsReminderSticker { get; set; }

    /// <summary>Set by set, as they stand beside each other.</summary>
    public IEnumerable<StickersModel> InventoryOrderedOwnedStickers =>
        from set in Sets
        from id in OrderOf(set)
        where _economy.HasProduct(id)
        select new StickersModel(_economy.GetOrAddCoinProduct(id));

    public int UnseenStickerCount => InventoryOrderedOwnedStickers.Count(IsUnseen);

    bool INormalMoveCommitProcessor.DoesOverrideMoveSendFlow => false;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.GameboardStickers);

    private GameboardState? State => _gameboard.GameboardState;

    private IEnumerable<PackageModel> Sets =>
        (OrderIn("set_ordering_override") ?? [DefaultStickerSet])
            .Select(_economy.GetPackageModel)
            .OfType<PackageModel>()
            .Where(static package => package.PackageType == PackageType.StickerSet);

    /// <returns>None for one that this version doesn't have.</returns>
    public StickersModel? GetStickerModel(string? productId) =>
        productId is { Length: > 0 }
        && _economy.GetOrAddCoinProduct(productId) is { ClientDefinition: not null } product
            ? new StickersModel(product)
            : null;

    public bool IsOwned(StickersModel sticker) => _economy.HasProduct(sticker.StickerId);

    /// <summary>The player has got it, or can, and hasn't looked at it yet. Nobody gets those that everybody has.</summary>
    public bool IsUnseen(StickersModel sticker) =>
        !sticker.CoinProduct.HasBeenSeen(SectionOf(sticker))
        && (!IsOwned(sticker) || _economy.GetInventoryModel(sticker.StickerId) is { CreatedAt.Length: > 0 });

    public void MarkAsSeen(IEnumerable<StickersModel> stickers)
    {
        StickersModel[] seen = [.. stickers.Where(IsUnseen)];
        if (seen.Length == 0)
            return;
        foreach (var section in seen.GroupBy(SectionOf, static sticker => sticker.CoinProduct))
            _economy.MarkAsSeen(section, section.Key);
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }

    /// <returns>None for one that belongs to no set.</returns>
    public string? GetStickerSetName(StickersModel sticker) =>
        Sets.FirstOrDefault(set => set.PackageProducts.Any(line => line.ProductIdentifier == sticker.StickerId))
            is not { } set
            ? null
        : set.GetLocalizedPackageName() is { Length: > 0 } name ? name
        : LocMain.Text(set.PackageIdentifier);

    /// <summary>Whether the tiles on the board are words to which one can be added.</summary>
    public bool AllowedToPlaceSticker() =>
        State is { } state
        && state.GetStagedMoveState() == StagedMoveState.ValidPlacement
        && state.GetInvalidWords().Count == 0;

    /// <summary>The squares of the word that gets it.</summary>
    public IReadOnlyList<Coord> HighlightSticker() => State?.GetCoordsOfMove(State.GetStagedMove()) ?? [];

    /// <summary>Adds the sticker to the tiles on the board. The same one again takes it off.</summary>
    /// <returns>Whether there is a word for it.</returns>
    public bool AttachStickerToMove(StickersModel sticker)
    {
        if (!AllowedToPlaceSticker())
            return false;
        IsReminderSticker = false;
        if (SelectedSticker == sticker.StickerId)
        {
            State!.RemoveExtraMoveData(MoveDataKey);
            StickersTaxonomy.TrackStickerDeselected(sticker.StickerId, "deselect_sticker");
        }
        else
        {
            State!.SetExtraMoveData(MoveDataKey, sticker.StickerId);
            StickersTaxonomy.TrackStickerSelected(sticker.StickerId);
        }
        State.CheckForStagedMoveChange(forceSendEvent: true);
        return true;
    }

    /// <summary>What was a word is none any more, or has been played.</summary>
    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData)
    {
        if (
            SelectedSticker is not { Length: > 0 } sticker
            || eventData.NewMoveInfo is { State: StagedMoveState.ValidPlacement, InvalidWordsCount: 0 }
        )
            return;
        State!.RemoveExtraMoveData(MoveDataKey);
        IsReminderSticker = false;
        StickersTaxonomy.TrackStickerDeselected(sticker, "invalid_word");
    }

    bool INormalMoveCommitProcessor.ShouldProcess(MoveData move, GameSimulation simulation) =>
        !string.IsNullOrEmpty(move.Data?.StickerIdentifier);

    Task INormalMoveCommitProcessor.OnMoveSend(MoveData move, GameSimulation simulation)
    {
        HandleMoveSentWithSticker();
        StickersTaxonomy.TrackStickerSent(move.Data!.StickerIdentifier!, move.Points);
        return Task.CompletedTask;
    }

    protected override void InitializeDefaults() => IsReminderSticker = false;

    protected override void InitializeInternal() => Events.Add<GameboardStagedMoveUpdatedEvent>(this);

    private CustomizationSection SectionOf(StickersModel sticker) =>
        IsOwned(sticker) ? CustomizationSection.Owned : CustomizationSection.Earnable;

    private IEnumerable<string> OrderOf(PackageModel set) =>
        OrderIn(set.PackageIdentifier) ?? set.ClientConfigs?.Ordering ?? [];

    /// <summary>Few experiments say anything about it.</summary>
    private IEnumerable<string>? OrderIn(string variable) =>
        Optimization is { } experiment
        && (experiment.ExvoConfig?.ContainsKey(variable) == true || experiment.Variables?.ContainsKey(variable) == true)
        && experiment.GetJSONVariable<string[]>(variable) is { Length: > 0 } ids
            ? ids
            : null;
}
