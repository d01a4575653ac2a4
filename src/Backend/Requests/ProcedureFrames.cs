using System.Buffers.Binary;
using Google.Protobuf;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>How remote procedures travel over plain requests: a message in a frame, and behind the answer its status.</summary>
internal static class ProcedureFrames
{
    private const int HeadSize = 5;
    private const byte Status = 0x80;

    public static T Read<T>(Question question, MessageParser<T> parser)
        where T : IMessage<T>
    {
        var body = question.Body.Span;
        if (
            body.Length < HeadSize
            || body[0] != 0
            || BinaryPrimitives.ReadUInt32BigEndian(body[1..]) != body.Length - HeadSize
        )
            throw new BadHttpRequestException("The frame can't be read.");
        try
        {
            return parser.ParseFrom(body[HeadSize..]);
        }
        catch (InvalidProtocolBufferException e)
        {
            throw new BadHttpRequestException("The message can't be read.", e);
        }
    }

    public static Reply With(IMessage message) =>
        new(200, (byte[])[.. Frame(0, message.ToByteArray()), .. Frame(Status, "grpc-status:0\r\n"u8)])
        {
            ContentType = "application/grpc-web",
        };

    private static byte[] Frame(byte kind, ReadOnlySpan<byte> content)
    {
        var frame = new byte[HeadSize + content.Length];
        frame[0] = kind;
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), content.Length);
        content.CopyTo(frame.AsSpan(HeadSize));
        return frame;
    }
}
