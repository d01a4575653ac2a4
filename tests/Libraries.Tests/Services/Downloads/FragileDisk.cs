using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

/// <summary>A folder in which a test can let any change fail.</summary>
/// <param name="beforeChange">Is told how many bytes are about to be written.</param>
internal sealed class FragileDisk(string folder, Action<int> beforeChange, IGetFreeDiskSpace freeSpace)
    : StandardFileSystem(folder, allowCreatingFolders: true, freeSpace)
{
    /// <summary>As a process leaves it that is killed after so many changes: nothing it does later has any effect.</summary>
    public static FragileDisk KilledAfter(int changes, string folder) =>
        new(
            folder,
            _ =>
            {
                if (--changes < 0)
                    throw new IOException("The process is dead.");
            },
            QuondleDLCInitHelper.GetFreeDiskSpace
        );

    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share)
    {
        if (mode != FileMode.Open)
            beforeChange(0);
        return new FragileFile(base.Open(relativePath, mode, access, share), beforeChange);
    }

    public override void DeleteFile(string relativePath)
    {
        beforeChange(0);
        base.DeleteFile(relativePath);
    }

    public override void WriteWhole(string relativePath, Action<Stream> write)
    {
        beforeChange(0);
        base.WriteWhole(relativePath, stream =>
        {
            write(new FragileFile(stream, beforeChange));
            beforeChange(0);
        });
    }

    private sealed class FragileFile(Stream file, Action<int> beforeChange) : Stream
    {
        public override bool CanRead => file.CanRead;

        public override bool CanSeek => file.CanSeek;

        public override bool CanWrite => file.CanWrite;

        public override long Length => file.Length;

        public override long Position
        {
            get => file.Position;
            set => file.Position = value;
        }

        public override int Read(byte[] buffer, int offset, int count) => file.Read(buffer, offset, count);

        public override long Seek(long offset, SeekOrigin origin) => file.Seek(offset, origin);

        public override void Flush() => file.Flush();

        public override void SetLength(long value)
        {
            beforeChange(0);
            file.SetLength(value);
        }

        public override void Write(byte[] buffer, int offset, int count)
        {
            foreach (var piece in buffer.AsMemory(offset, count).ToArray().Chunk(4096))
            {
                beforeChange(piece.Length);
                file.Write(piece);
            }
        }

        protected override void Dispose(bool disposing)
        {
            if (disposing)
                file.Dispose();
            base.Dispose(disposing);
        }
    }
}
