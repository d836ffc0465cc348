using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>Players' pictures for pages: drawn faces instead of photographs from a server.</summary>
static class People
{
    // Facebook isn't needed, because all players are guests.
    public static ProfilePictureHelper Pictures { get; } = new(new(new NoPhotographs(), new Stage()), new ServerModel(), facebook: null!);

    sealed class NoPhotographs : IImageRepository
    {
        public void RequestImage(ImageRequest request) => request.Error?.Invoke(request.Uri);
        public void RemoveImage(string uri) { }
    }
}
