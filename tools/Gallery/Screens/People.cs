using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>Players' pictures for pages: the drawn faces, without the photographs that would come from a server.</summary>
static class People
{
    public static ProfilePictureHelper Pictures { get; } = new(new(new NoPhotographs(), new Stage()), new ServerModel(), facebook: null!); // all of them are guests

    sealed class NoPhotographs : IImageRepository
    {
        public void RequestImage(string uri, Action<SharedImage> success, Action<string>? error = null, bool refresh = false) => error?.Invoke(uri);
        public void RemoveImage(string uri) { }
    }
}
