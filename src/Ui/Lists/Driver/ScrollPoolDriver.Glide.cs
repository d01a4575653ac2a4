using System.Numerics;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>When the list changes, its cells glide to their new places, and take no tap until they have stood there.</summary>
public partial class ScrollPoolDriver
{
    private const float GlideSeconds = 0.2f;

    /// <summary>So long a finger may already have been on its way to what lay there before.</summary>
    private const float StandSeconds = 0.3f;

    /// <summary>Who has just tapped knows why the list changes.</summary>
    private const float OwnChange = 0.1f;

    /// <summary>What lay over the list takes so long to go.</summary>
    private const float SecondsToCome = 0.3f;

    private readonly List<Way> _ways = [];
    private Tween? _glide;
    private float _wayLeft;
    private double _shownAt;

    private Vector2 Scrolled => ItemParent!.AnchoredPosition;

    /// <summary>Where the player has seen the cells, however far the list was scrolled. None before he could see any.</summary>
    private Dictionary<SceneObject, Vector2> SeenPlaces() =>
        Clock.Now - _shownAt > SecondsToCome
            ? _items.Values.ToDictionary(static cell => cell.Object, cell => cell.Box!.AnchoredPosition + Scrolled)
            : [];

    private void GlideFrom(Dictionary<SceneObject, Vector2> seen)
    {
        _glide?.Kill();
        _ways.Clear();
        var isOwnChange = Clock.RealNow - Clock.LastTap < OwnChange;
        foreach (var (index, cell) in _items)
        {
            var (area, isKnown) = (_rects[index], seen.TryGetValue(cell.Object, out var place));
            var way = new Way(cell.Box!, place - Scrolled, area.Center);
            if (isKnown)
                _ways.Add(way);
            // The finger may be on its way to something else.
            if (!isOwnChange && (isKnown ? way.IsLong : seen.Values.Any(other => area.Contains(other - Scrolled))))
                cell.Object.GetOrAddComponent<Settling>().Begin(GlideSeconds + StandSeconds);
        }
        if (FollowsEnd)
            BringNewest(seen);
        if (!_ways.Exists(static way => way.IsLong))
            return;
        var overtaking = _ways.Where(way => _ways.Exists(way.Overtakes)).ToList();
        _ways.RemoveAll(way => !way.IsLong || overtaking.Contains(way));
        // What is new there, or comes from beyond others, is uncovered by those that make room for it.
        foreach (var cell in _items.Values)
        {
            if (!seen.ContainsKey(cell.Object) || overtaking.Exists(way => way.Cell == cell.Box))
                cell.Object.Order = 0;
        }
        Glide(1);
        _glide = Tweens.Value(() => _wayLeft, Glide, 0, GlideSeconds).Ease(Ease.OutQuad).On(this);
    }

    /// <summary>What is new at the end comes up from below, together with what stands before it.</summary>
    private void BringNewest(Dictionary<SceneObject, Vector2> seen)
    {
        if (
            _items.Where(item => seen.ContainsKey(item.Value.Object)).Max(static item => (int?)item.Key) is not { } last
        )
            return;
        var before = _ways.Find(way => way.Cell == _items[last].Box);
        foreach (var (index, cell) in _items.Where(item => item.Key > last))
            _ways.Add(new(cell.Box!, _rects[index].Center + before.From - before.To, _rects[index].Center));
    }

    private void StopGliding()
    {
        _glide?.Kill(complete: true);
        _ways.Clear();
    }

    private void Glide(float wayLeft)
    {
        _wayLeft = wayLeft;
        foreach (var (cell, from, to) in _ways)
            cell.AnchoredPosition = Vector2.Lerp(to, from, wayLeft);
    }

    private readonly record struct Way(Box Cell, Vector2 From, Vector2 To)
    {
        public bool IsLong => Length >= 1;

        private float Length => Vector2.Distance(From, To);

        /// <summary>They change their order, and this one has the longer way.</summary>
        public bool Overtakes(Way other) => Length > other.Length && Vector2.Dot(From - other.From, To - other.To) < 0;
    }
}
