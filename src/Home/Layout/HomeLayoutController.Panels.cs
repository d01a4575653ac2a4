using System.Numerics;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Scenes;

namespace Lexaloo.Home;

/// <summary>Makes the panels, and lays them side by side.</summary>
public sealed partial class HomeLayoutController
{
    private const float SlideSeconds = 0.25f;

    /// <summary>In the order of the tabs; none while one isn't loaded yet.</summary>
    private SceneObject?[] _panels = [];
    private readonly List<Handle<SceneObject>> _templates = [];

    /// <summary>The panels that lie side by side now, by the numbers of their tabs.</summary>
    private int[] _row = [];

    /// <summary>The place in the row that fills the screen; between two of them, how much of each shows.</summary>
    private float _position;
    private int _targetPanelIndex = -1;
    private Tween? _slide;
    private TaskCompletionSource<bool>? _arrival;

    private int[] AllPanels => [.. Enumerable.Range(0, _panels.Length)];

    protected override void OnBoxChanged() => PutInPlace();

    private async Task ShowPanels()
    {
        var root = ModelRoot!;
        await root.UserManager.WhenCurrentUser;
        await root.AllManagersInitialized.WhenValueIsTrueAsync();
        await Navigation.HomeTabsInitializationCompleted.WhenValueIsTrueAsync();
        if (!this.IsAlive())
            return;

        _panels = new SceneObject?[Tabs.Length];
        _row = AllPanels;
        var first = Math.Max(Array.FindIndex(Tabs, tab => tab.Id == Navigation.StartingTab), 0);
        _position = first;
        // What the player sees first comes first, and each of the others in a frame of its own.
        foreach (var index in Enumerable.Range(0, Tabs.Length).OrderBy(index => index != first))
        {
            await MakePanel(index);
            if (!this.IsAlive())
                return;
            if (index == first)
            {
                SetTarget(first);
                Arrive();
                // The other panels make room for the games, which come half a second later at the most.
                await (_panels[first]?.Get<GamesScreenViewModel>()?.WhenShown ?? Task.CompletedTask);
                if (!this.IsAlive())
                    return;
                LoadingSpinner?.Active = false;
                _shown.TrySetResult();
            }
            await Task.Yield();
        }
        _isInitialized.Value = true;
    }

    /// <summary>A panel that can't be made leaves its place empty.</summary>
    private async Task MakePanel(int index)
    {
        try
        {
            var loading = Content.Load<SceneObject>(Tabs[index].PrefabPath ?? "");
            _templates.Add(loading);
            var template = await loading.Task;
            if (!this.IsAlive())
                return;
            var panel = template!.Clone(Object);
            _panels[index] = panel;
            panel.Get<ScreenViewModel>()?.Initialize(Tabs[index]);
            PutInPlace();
        }
        catch (Exception e)
        {
            Log<HomeLayoutController>.Error(e, "The panel of {0} can't be shown", Tabs[index].Id);
        }
    }

    /// <returns>Whether it arrived there, and nobody has led it elsewhere meanwhile.</returns>
    private Task<bool> ScrollToPanel(int index)
    {
        var isThere = index == _activePanelIndex.Value && index == _targetPanelIndex && index == _position;
        if (isThere && _slide is not { IsActive: true })
            return Task.FromResult(true);
        // Whatever leads there, the panels follow no finger any more.
        _finger = null;
        _slide?.Kill();
        _arrival?.TrySetResult(false);
        _arrival = new();
        SetTarget(index);
        var arrival = _arrival.Task;
        LeaveOutBetween(index);
        _slide = Tweens
            .Value(() => _position, MoveTo, Array.IndexOf(_row, index), SlideSeconds)
            .On(this)
            .WhenComplete(Arrive);
        // Below a page or a board that leaves, the player finds it in its place.
        if (ModelRoot!.DialogManager.DialogStack.IsDialogStackOpaque.Value || _isGameboardClosing.Value)
            _slide.Kill(complete: true);
        return arrival;
    }

    private void SetTarget(int index)
    {
        if (index == _targetPanelIndex)
            return;
        _targetPanelIndex = index;
        CrashReporter.LeaveBreadcrumb("Home Panel Active Panel Changed", Tabs[index].Id);
        GameEventBus.Instance.Dispatch(new ActivePanelChangedEvent(Tabs[index].TabNameLocKey ?? ""));
    }

    /// <summary>Nothing runs past on the way to a distant tab: that comes beside what is in sight.</summary>
    private void LeaveOutBetween(int index)
    {
        var first = (int)_position;
        int[] seen = _row[first..((int)MathF.Ceiling(_position) + 1)];
        var isLeft = index < seen[0] || index < seen[^1] && _position - first < 0.5f;
        // There is no room between two that are in sight.
        _row =
            seen.Contains(index) ? seen
            : isLeft ? [index, .. seen]
            : [.. seen, index];
        _position += Array.IndexOf(_row, seen[0]) - first;
    }

    /// <summary>The panel that shows most stays where it is, and all others lie beside it again.</summary>
    private void LayAll()
    {
        var place = (int)MathF.Round(_position);
        _position += _row[place] - place;
        _row = AllPanels;
        PutInPlace();
    }

    private void Arrive()
    {
        LayAll();
        var previous = _activePanelIndex.Value;
        _activePanelIndex.Value = _targetPanelIndex;
        if (previous != _targetPanelIndex)
        {
            CrashReporter.LeaveBreadcrumb("Home Panel Reached", Tabs[_targetPanelIndex].Id);
            GameEventBus.Instance.Dispatch(
                new PanelReachedEvent(
                    Tabs[_targetPanelIndex].TabNameLocKey ?? "",
                    _targetPanelIndex,
                    previous < 0 ? null : Tabs[previous].TabNameLocKey,
                    previous
                )
            );
        }
        _arrival?.TrySetResult(true);
    }

    private void MoveTo(float position)
    {
        _position = position;
        PutInPlace();
    }

    // Panels that can't be seen go on, but are neither drawn nor touched.
    private void PutInPlace()
    {
        var width = Box!.Area.Width;
        for (var i = 0; i < _panels.Length; i++)
        {
            if (_panels[i].OrNull() is not { Box: { } box } panel)
                continue;
            var place = Array.IndexOf(_row, i);
            var distance = place - _position;
            var isSeen = place >= 0 && MathF.Abs(distance) < 1;
            if (place >= 0)
                box.AnchoredPosition = new Vector2(distance * width, 0);
            var group = panel.GetOrAddComponent<Group>();
            (group.Alpha, group.BlocksTouches) = (isSeen ? 1 : 0, isSeen);
        }
    }
}
