namespace Lexaloo.Events;

/// <summary>Who has a lane, or nobody. Two are equal that name the same player, so he runs on from where he is.</summary>
/// <param name="HasRun">He stands where his steps have brought him, and his place can be told.</param>
public sealed record DoziRodoRacer(HqxId Id, int Steps, bool HasRun)
{
    public bool Equals(DoziRodoRacer? other) => other?.Id == Id;

    public override int GetHashCode() => Id.GetHashCode();
}
