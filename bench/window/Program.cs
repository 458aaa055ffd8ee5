using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

// An empty window of the game's size that is cleared per frame, as a baseline for start time and memory. Prints "shown" after the
// first frame.
unsafe
{
    SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
    var window = SDL_CreateWindow("Empty", 540, 960, SDL_WindowFlags.SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);
    var gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
    SDL_GL_SetSwapInterval(1);
    bool isShown = false, isOver = false;
    while (!isOver)
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            isOver |= e.Type == SDL_EventType.SDL_EVENT_QUIT;
        gl.ClearColor(0.2f, 0.5f, 0.8f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        SDL_GL_SwapWindow(window);
        if (!isShown)
            Console.WriteLine("shown");
        isShown = true;
        SDL_Delay(16);
    }
}
