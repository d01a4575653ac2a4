using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>All sounds by their ids.</summary>
public interface ISoundDatabase
{
    SoundConfig Config { get; }

    ISoundData? Get(string id);
}
