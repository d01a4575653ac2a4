using System.Buffers.Binary;
using System.Text;
using Brisko.Core.Util;

namespace Brisko.Core.QLogger;

/// <summary>Samples each message at one rate, or all messages of a share of the users.</summary>
public sealed class LogSampler(double sampleRate, bool sampleByUser, Random rand) : ILogSampler
{
    private object? _userId;
    private bool _isUserSampled;

    /// <summary>By user, messages without one count as those of the last user seen.</summary>
    public bool IsSampled(LogLevel level, string name, string message, Exception? e, object? userId)
    {
        if (!sampleByUser)
            return rand.NextDouble() <= sampleRate;

        if (userId != null && !userId.Equals(_userId))
        {
            _userId = userId;
            _isUserSampled = Draw(userId) <= sampleRate;
        }
        return _isUserSampled;
    }

    public double GetSampleRate(LogLevel level, string name, string message, Exception? e, object? userId) =>
        sampleRate;

    public bool ShouldLogSampleRateField() => false;

    /// <summary>A number from 0 to 1 that is the user's own in every session.</summary>
    private static double Draw(object userId)
    {
        var hash = CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes(userId.ToString() ?? string.Empty));
        return BinaryPrimitives.ReadUInt32BigEndian(hash) / (uint.MaxValue + 1.0);
    }
}
