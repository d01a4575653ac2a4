using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>A picture that the graphics card draws and keeps.</summary>
internal sealed unsafe class GlSurface : WindowSurface
{
    private const uint Rgba8 = 0x8058;
    private const int MaxTextureSize = 0x0D33;
    private const int Renderer = 0x1F01;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _gl;
    private readonly GRContext _card;
    private readonly int _largest;
    private SKSurface? _picture;
    private SKSurface? _shown;
    private bool _isChanged;

    /// <exception cref="HostProblem">There is no OpenGL that can draw.</exception>
    public GlSurface(SDL_Window* window)
    {
        _window = window;
        _gl = SDL_GL_CreateContext(window);
        if (_gl is null)
            throw new HostProblem($"OpenGL can't be used: {SDL_GetError()}", HostLack.Display);
        SDL_GL_SetSwapInterval(1);
        // Asked for functions of EGL, some drivers answer with ones that crash.
        using var functions = GRGlInterface.Create(static name =>
            name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name)
        );
        _card = GRContext.CreateGl(functions)
            ?? throw new HostProblem("OpenGL can't be used: it is too old.", HostLack.Display);
        int largest;
        ((delegate* unmanaged<int, int*, void>)SDL_GL_GetProcAddress("glGetIntegerv"))(MaxTextureSize, &largest);
        _largest = largest;
        CardName = Marshal.PtrToStringUTF8(
            ((delegate* unmanaged<int, nint>)SDL_GL_GetProcAddress("glGetString"))(Renderer)
        ) ?? "OpenGL";
        var units = (int)(largest / SDL_GetWindowPixelDensity(window));
        SDL_SetWindowMaximumSize(window, units, units);
    }

    /// <summary>As the driver names what draws, which may be the processor.</summary>
    public string CardName { get; }

    public override SKCanvas Canvas => _picture!.Canvas;

    public override void Renew()
    {
        DisposeSurfaces();
        // Else the card keeps what was drawn in each size that the window had.
        _card.PurgeResources();
        int width;
        int height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        // Not everybody who sizes windows keeps to what they allow.
        (width, height) = (Math.Min(width, _largest), Math.Min(height, _largest));
        (Width, Height) = (width, height);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // The window's own buffers take turns, and what is painted on one isn't on the other.
        _picture = SKSurface.Create(_card, budgeted: false, info);
        using var window = new GRBackendRenderTarget(width, height, 0, 0, new GRGlFramebufferInfo(0, Rgba8));
        _shown = SKSurface.Create(_card, window, GRSurfaceOrigin.BottomLeft, info.ColorType);
        if (_picture is null || _shown is null)
            throw new HostProblem("The window can't be drawn on with OpenGL.", HostLack.Display);
    }

    public override void MarkChanged(SKRectI area) => _isChanged = true;

    public override void Present()
    {
        if (!_isChanged)
            return;
        _isChanged = false;
        _shown!.Canvas.DrawSurface(_picture, 0, 0);
        _card.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public override void Dispose()
    {
        DisposeSurfaces();
        _card.Dispose();
        SDL_GL_DestroyContext(_gl);
    }

    private void DisposeSurfaces()
    {
        _picture?.Dispose();
        _shown?.Dispose();
    }
}
