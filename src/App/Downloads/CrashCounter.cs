using System.Buffers.Binary;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.DLC;

namespace Lexaloo.App;

/// <summary>Counts the starts that didn't come to their end. It never keeps the game from starting.</summary>
public sealed class CrashCounter(FileRef fileRef)
{
    public FileRef FileRef => fileRef;

    /// <returns>How many they are with this one.</returns>
    public int Increment()
    {
        var count = Read() + 1;
        Write(count);
        return count;
    }

    /// <summary>This start may end here like any other.</summary>
    public void Decrement() => Write(Read() - 1);

    public void Clear() =>
        Try(() =>
        {
            if (fileRef.Exists)
                fileRef.Delete();
        });

    private void Write(int count)
    {
        var content = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(content, count);
        Try(() => WholeFile.Write(fileRef.FullPath, content));
    }

    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<CrashCounter>.Warn(e, "Crashes can't be counted");
        }
    }

    private int Read()
    {
        var count = 0;
        Try(() =>
        {
            if (!fileRef.Exists)
                return;
            using var file = fileRef.OpenRead();
            var content = new byte[sizeof(int)];
            if (file.ReadAtLeast(content, content.Length, throwOnEndOfStream: false) == content.Length)
                count = Math.Max(BinaryPrimitives.ReadInt32LittleEndian(content), 0);
        });
        return count;
    }
}
