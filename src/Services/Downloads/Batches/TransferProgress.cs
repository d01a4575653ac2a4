/*
 * Pairs received with expected bytes; adding sums each part, so 10 of 100 plus 5 of 50 gives 15 of
 * 150.
 */
namespace Brisko.DLC;

public readonly record struct TransferProgress(long ReceivedBytes, long ExpectedBytes)
{
    public static TransferProgress operator +(TransferProgress left, TransferProgress right) =>
        new(left.ReceivedBytes + right.ReceivedBytes, left.ExpectedBytes + right.ExpectedBytes);

    public override string ToString() => $"{ReceivedBytes} of {ExpectedBytes}";
}
