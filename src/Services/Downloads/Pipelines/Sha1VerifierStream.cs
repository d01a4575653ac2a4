/*
 * Counts and hashes the bytes written and compares both with the expected values after each write.
 * HasValidHash holds the result of the last comparison, and Reset begins a new count and hash.
 */
using System.Security.Cryptography;

namespace Brisko.DLC;

/// <summary>Keeps nothing of what is written and tells whether it was what was expected.</summary>
public sealed class Sha1VerifierStream : WriteOnlyStream
{
    private readonly IncrementalHash _sha1 = IncrementalHash.CreateHash(HashAlgorithmName.SHA1);
    private long _position;

    public Sha1VerifierStream(string expectedHash, long expectedSize)
    {
        ArgumentNullException.ThrowIfNull(expectedHash);
        ExpectedHash = expectedHash;
        ExpectedSize = expectedSize;
        Reset();
    }

    public string ExpectedHash { get; }

    public long ExpectedSize { get; }

    public bool HasValidHash { get; private set; }

    public override long Position
    {
        get => _position;
        set => throw new NotSupportedException();
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        _position += count;
        // A block that goes past the expected size is counted but not hashed: with 10 expected,
        // blocks of 6 and 6 give position 12, which no later write can make valid.
        if (_position <= ExpectedSize)
            _sha1.AppendData(buffer, offset, count);
        CheckHash();
    }

    public override void Flush() { }

    public void Reset()
    {
        _position = 0;
        _sha1.GetHashAndReset();
        // With an expected size of 0 the content can be valid before anything is written.
        CheckHash();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _sha1.Dispose();
        base.Dispose(disposing);
    }

    private void CheckHash() =>
        HasValidHash = _position == ExpectedSize && HashUtil.HashesAreEquivalent(ExpectedHash, _sha1.GetCurrentHash());
}
