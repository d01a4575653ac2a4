using Brisko.Core.Net;
using Lexaloo.Common.Collections;

namespace Lexaloo.Board;

/// <summary>Plays recordings of words. The last few are kept.</summary>
public sealed class WordRecordings(WebClientBase web, Func<SoundSystem?> sounds) : IWordSpeaker
{
    private const int Capacity = 5;

    private readonly LRUCache<string, SoundClip> _clips = new(Capacity);

    public async Task<bool> Say(string key, string? address)
    {
        if ((_clips.Get(key) ?? await Fetch(key, address)) is not { } clip)
            return false;
        sounds()?.StopAllGroupSounds(SoundGroupType.Vo);
        sounds()?.PlayOneShot(SoundGroupType.Vo, clip, SoundSystem.MaxVolume);
        return true;
    }

    private async Task<SoundClip?> Fetch(string key, string? address)
    {
        if (string.IsNullOrEmpty(address))
            return null;
        using var request = web.CreateRequest(WebMethod.Get, address, null);
        var answer = request is null ? null : await request.Send();
        if (answer is not { IsSuccessful: true, Response.Bytes: { Length: > 0 } bytes })
        {
            Log<WordRecordings>.Error("{0}", answer?.ErrorInfo?.Message);
            return null;
        }
        using var file = new MemoryStream(bytes);
        var clip = SoundFile.Read(key, file);
        if (!_clips.ContainsKey(key))
            _clips.Add(key, clip);
        return clip;
    }
}
