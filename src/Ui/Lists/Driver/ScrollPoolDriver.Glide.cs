using System.Numerics;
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

    private readonly List<Way> _ways = [];
    private Tween? _glide;
    private float _wayLeft;
    private int _firstFrame;

    private Vector2 Scrolled => ItemParent!.AnchoredPosition;

    /// <summary>Where the player has seen the cells, however far the list was scrolled. None before he could see any.</summary>
    private Dictionary<SceneObject, Vector2> SeenPlaces() =>
        Clock.Frame > _firstFrame + 1
            ? _items.Values.ToDictionary(static cell => cell.Object, cell => cell.Box!.AnchoredPosition + Scrolled)
            : [];

    private void GlideFrom(Dictionary<SceneObject, Vector2> seen)
    {
        _glide?.Kill();
        _ways.Clear();
        foreach (var (index, cell) in _items)
        {
            if (seen.TryGetValue(cell.Object, out var place))
                _ways.Add(new(cell.Box!, place - Scrolled, _rects[index].Center));
        }
        if (!_ways.Exists(static way => way.IsLong))
            return;
        var mustStand = Clock.RealNow - Clock.LastTap > OwnChange;
        var gliding = _ways.Where(way => way.IsLong && !_ways.Exists(way.Overtakes)).ToList();
        foreach (var cell in _items.Values)
        {
            var isInPlace = _ways.Exists(way => way.Cell == cell.Box && !way.IsLong);
            // What is new there, or comes from beyond others, is uncovered by those that make room for it.
            if (!isInPlace && !gliding.Exists(way => way.Cell == cell.Box))
                cell.Object.Order = 0;
            if (!isInPlace && mustStand)
                (cell.Object.Get<Settling>() ?? cell.Object.Add<Settling>()).Begin(GlideSeconds + StandSeconds);
        }
        _ways.Clear();
        _ways.AddRange(gliding);
        Glide(1);
        _glide = Tweens.Value(() => _wayLeft, Glide, 0, GlideSeconds).Ease(Ease.OutQuad).On(this);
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
