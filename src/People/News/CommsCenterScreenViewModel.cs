/*
 * Shows one page from the configuration in its route parameters and waits for its parts. Each part
 * sends a loaded event, which OnEvent counts in _loaded; the page is loading until that reaches
 * the number of Modules. Meanwhile LeaveIfLate waits for the time limit and goes back to the games
 * if parts are still missing. Modules has to be set and the event subscribed before the parts are
 * made, or a part that is ready at once would go uncounted.
 */
using System.Collections;
using Brisko.Core.Tasks;

namespace Lexaloo.People;

/// <summary>A page of news. It shows as soon as all its parts are there, or leaves if that takes too long.</summary>
public sealed class CommsCenterScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<CommsCenterScreenModuleLoadedEvent>
{
    private CommsCenterScreenDataModel _page = new();
    /// <summary>
    /// Relies on each part reporting only once, which CommsCenterModuleViewModel keeps with its
    /// _isReady.
    /// </summary>
    private int _loaded;

    public IReadOnlyList<CommsModuleBaseModel> Modules { get; private set; } = [];

    public bool IsLoading => _loaded < Modules.Count;

    public string HeaderText => NewsTexts.Of(Header, "headerText", Header?.HeaderText);

    public Color? HeaderBackgroundColor => ColorOf(Header?.HeaderBackgroundColor);

    public Color? HeaderTextColor => ColorOf(Header?.HeaderTextColor);

    public Color? BackgroundColor => ColorOf(_page.BodyBackgroundColor);

    public IAssetRef<Sprite>? BackgroundImage => NewsPictures.Find(_page.BodyBackgroundImageUri);

    private CommsScreenHeaderParams? Header => _page.CommsHeaderParams;

    /// <returns>None for what is no colour.</returns>
    public static Color? ColorOf(string? text) => Color.TryParse(text, null, out var color) ? color : null;

    public void OnEvent(CommsCenterScreenModuleLoadedEvent eventData)
    {
        _loaded++;
        // Equality, not "at least", makes the completion run just at the event that fills the
        // count.
        if (_loaded != Modules.Count)
            return;
        CommsCenterTaxonomy.CommsScreenLoadComplete();
        NotifyPropertyChanged(nameof(IsLoading));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // With other data the page stays empty and no time limit starts.
        if (data is not [CommsCenterScreenNavigationRouteParameters parameters])
            return;
        _page = parameters.CurrentConfig;
        // Copied into a list because WithGaps is lazy: each pass over it would make new spacers.
        Modules = [.. WithGaps(_page)];
        Events.Add<CommsCenterScreenModuleLoadedEvent>(this);
        StartRoutine(LeaveIfLate());
        NotifyPropertyChanged(nameof(HeaderText));
        NotifyPropertyChanged(nameof(HeaderBackgroundColor));
        NotifyPropertyChanged(nameof(HeaderTextColor));
        NotifyPropertyChanged(nameof(BackgroundColor));
        NotifyPropertyChanged(nameof(BackgroundImage));
        // The page's parts are made once, when the list starts: each is counted as it comes.
        NotifyPropertyChanged(nameof(IsLoading));
    }

    private static IEnumerable<CommsModuleBaseModel> WithGaps(CommsCenterScreenDataModel page)
    {
        // OfType also drops nulls. What is left out here isn't waited for, as only the resulting
        // list is counted.
        var modules = (page.Modules ?? [])
            .OfType<CommsModuleBaseModel>()
            .Where(static module => module.NeedsNotices != true || ModelRoot.BriskoPushNotification.AreSupported);
        var gap = page.UnjustifiedVerticalMargin ?? 0;
        if (gap <= 0 || !string.IsNullOrEmpty(page.JustifyContent))
            return modules;
        // Parts A and B become gap, A, gap, B, gap. That makes five to wait for, since spacers
        // report themselves like the others.
        return modules.SelectMany(module => new[] { module, Gap() }).Prepend(Gap());

        CommsSpacerModuleDataModel Gap() => new() { ModuleType = new(CommsModuleType.CommsSpacerModule), Height = gap };
    }

    private IEnumerator LeaveIfLate()
    {
        var patience = ModelRoot.ConfigManager.CurrentConfiguration.CommsScreenLoadTimeoutSeconds;
        yield return TaskUtil.Delay(TimeSpan.FromSeconds(patience));
        if (!IsLoading)
            yield break;
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
        ModelRoot.DialogManager.SpawnStandardDialog("CommsScreenLoadTimeoutDialog");
    }
}
