using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>The system's own dialog for files.</summary>
internal static unsafe class FileChooser
{
    /// <param name="kind">What such files are called.</param>
    /// <param name="endings">Of the files that can be chosen, as "png;jpg".</param>
    /// <returns>None when the player chooses none.</returns>
    /// <exception cref="HostProblem">The system has no such dialog.</exception>
    public static Task<string?> Choose(SDL_Window* window, string kind, string endings)
    {
        var question = new Question(kind, endings);
        SDL_ShowOpenFileDialog(
            &Answer,
            GCHandle<Question>.ToIntPtr(question.Self),
            window,
            question.Filter,
            1,
            (byte*)null,
            false
        );
        return question.Chosen.Task;
    }

    // Comes on whatever thread the system has.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint question, byte** files, int filter)
    {
        var asked = GCHandle<Question>.FromIntPtr(question).Target;
        asked.Dispose();
        if (files is null)
            asked.Chosen.SetException(new HostProblem($"No file can be chosen: {SDL_GetError()}"));
        else
            asked.Chosen.SetResult(*files is null ? null : Marshal.PtrToStringUTF8((nint)(*files)));
    }

    /// <summary>Keeps what the system reads until it has answered.</summary>
    private sealed class Question : IDisposable
    {
        private readonly nint _name;
        private readonly nint _pattern;

        public Question(string kind, string endings)
        {
            _name = Marshal.StringToCoTaskMemUTF8(kind);
            _pattern = Marshal.StringToCoTaskMemUTF8(endings);
            Filter = (SDL_DialogFileFilter*)NativeMemory.AllocZeroed((nuint)sizeof(SDL_DialogFileFilter));
            Filter->name = (byte*)_name;
            Filter->pattern = (byte*)_pattern;
            Self = new(this);
        }

        public GCHandle<Question> Self { get; }

        public SDL_DialogFileFilter* Filter { get; }

        public TaskCompletionSource<string?> Chosen { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Dispose()
        {
            NativeMemory.Free(Filter);
            Marshal.FreeCoTaskMem(_name);
            Marshal.FreeCoTaskMem(_pattern);
            Self.Dispose();
        }
    }
}
