namespace Lexaloo.Board;

/// <summary>Super score. In its games no helper is free.</summary>
public interface IVadevIdeveManager
{
    bool IsChallengeActive { get; }
}
