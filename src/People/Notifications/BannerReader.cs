namespace Lexaloo.People;

/// <summary>Knows whether somebody is there who can read a banner.</summary>
internal sealed class BannerReader
{
    /// <summary>In seconds. Who has touched nothing for longer may have left the machine.</summary>
    private const float LongestThought = 60;

    private bool _wasInFront = true;
    private bool _wasThere = true;
    private double _cameToFront;

    public bool IsThere =>
        Host.Current.IsInFront && Clock.RealNow - Math.Max(Clock.LastInput, _cameToFront) <= LongestThought;

    /// <summary>Ask in each frame.</summary>
    /// <returns>Whether he has come back since the last one.</returns>
    public bool HasComeBack()
    {
        if (Host.Current.IsInFront && !_wasInFront)
            _cameToFront = Clock.RealNow;
        _wasInFront = Host.Current.IsInFront;
        var wasThere = _wasThere;
        _wasThere = IsThere;
        return _wasThere && !wasThere;
    }
}
