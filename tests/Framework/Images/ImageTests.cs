/*
 * Tests image loading from end to end: a Web server offers pictures by path, and an
 * ImageRepository with a memory and a disk cache delivers them, mostly through a
 * TextureRequestClient to Picture objects. The list asked shows which requests reached the server
 * and thus whether a cache was used. Each call of Start or Repository begins with an empty memory
 * cache over the same folder, as after a restart of the game.
 */
using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Framework.Tests;

public sealed class ImageTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly Clock clock = new();
    readonly Stage stage;
    readonly PendingWork pendingWork = new();
    readonly LogBook log = new();
    readonly WWWHttpClient http;
    readonly Web web;
    /// <summary>
    /// The sizes tell the images apart: a width of 2 means red, 3 green, 64 blue.
    /// </summary>
    readonly Dictionary<string, byte[]> pictures = new() { ["/red"] = Png(2), ["/green"] = Png(3), ["/blue"] = Png(64) };
    readonly List<string> asked = [];
    readonly Dictionary<string, Task> delays = []; // the response is sent when the task of that name has ended

    public ImageTests()
    {
        stage = new() { Clock = clock };
        // The client gets a log of its own, so that its lines don't mix with those of the
        // repository.
        http = new(stage, pendingWork, new LogBook());
        web = new(async call =>
        {
            string name = call.Request.Url!.AbsolutePath;
            // Requests are answered side by side, so the list needs the lock.
            lock (asked) asked.Add(name);
            if (delays.TryGetValue(name, out var delay)) await delay;
            await (pictures.TryGetValue(name, out byte[]? bytes) ? Web.Say(call, bytes) : Web.Say(call, [], 404));
        });
    }

    public void Dispose()
    {
        web.Dispose();
        http.Dispose();
        stage.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task An_image_is_downloaded_once_and_then_taken_from_the_cache()
    {
        Picture first = Add(), second = Add(), third = Add();
        var images = Start();
        images.Request(first, web.Address + "red");
        // The first download is still under way; this request must share it instead of starting
        // another.
        images.Request(second, web.Address + "red");
        await Until(() => second.Image != null);
        Assert.Same(first.Image, second.Image);
        images.Request(third, web.Address + "red");
        // No waiting here: the memory cache delivers within the call.
        Assert.Same(first.Image, third.Image);

        var later = Add();
        Start().Request(later, web.Address + "red");
        await Until(() => later.Image != null);
        Assert.Equal(["/red"], asked);
    }

    [Fact]
    public async Task A_picture_shows_the_image_that_was_requested_last()
    {
        var images = Start();
        Picture picture = Add(), other = Add(), cancelled = Add(), gone = Add();
        var red = new TaskCompletionSource();
        // Holds red back so that green, requested later, arrives first.
        delays["/red"] = red.Task;
        images.Request(gone, web.Address + "red");
        images.Request(picture, web.Address + "red");
        images.Request(picture, web.Address + "green");
        images.Request(other, web.Address + "red");
        images.Request(cancelled, web.Address + "red");
        cancelled.Awaits = null;
        // This picture asked for red first; its end must not stop the download for the others.
        gone.Destroy();
        await Until(() => picture.Image != null);
        red.SetResult();
        await Until(() => other.Image != null);
        // When other shows red, the late reply has been handed out, and picture must still show
        // green.
        Assert.Equal((3, 2), (picture.Image!.Image.Width, other.Image!.Image.Width));
        Assert.Equal((null, null), (cancelled.Image, gone.Image));
    }

    [Fact]
    public async Task An_image_that_the_cache_drops_stays_on_the_screen()
    {
        var images = Start(capacity: 1);
        Picture picture = Add(), other = Add();
        images.Request(picture, web.Address + "red");
        await Until(() => picture.Image != null);
        images.Request(other, web.Address + "green");
        await Until(() => other.Image != null);
        // With room for one image, green has pushed red out of the cache. The handle is not zero,
        // so the native image lives on while the picture uses it, and is freed once the picture
        // lets go.
        Assert.NotEqual(0, picture.Image!.Image.Handle);
        var dropped = picture.Image.Image;
        picture.Image = null;
        Assert.Equal(0, dropped.Handle);
    }

    [Fact]
    public async Task A_changed_image_is_stored_and_not_changed_again()
    {
        var seen = new List<int>();
        ImageRequest Half() => new(web.Address + "blue", image => seen.Add(image.Image.Width))
        {
            LogEnabled = true,
            PostProcess = image => image.Subset(new(0, 0, image.Width / 2, image.Height)),
        };
        var images = Repository();
        images.RequestImage(Half());
        await Until(() => seen.Count == 1);
        images.RequestImage(Half());
        Repository().RequestImage(Half());
        await Until(() => seen.Count == 3);
        // Half of 64 is 32. If the change were applied again to a stored image, the width would be
        // 16.
        Assert.Equal([32, 32, 32], seen);
        // Cuts off the level letter and the space before the message.
        Assert.Equal(["Image will be fetched via http.", "Image found in memory cache.", "Image found in disk cache."],
            log.Lines.Where(line => line.Contains("Image")).Select(line => line[2..]));
    }

    [Fact]
    public async Task A_failed_download_is_repeated_after_a_while()
    {
        var images = Start();
        Picture early = Add(), late = Add();
        images.Request(early, web.Address + "new");
        // The path is not in pictures yet, so this waits for a 404 to be fully handled.
        await Until(() => asked.Count == 1 && pendingWork.Count == 0);
        stage.Run(1);
        pictures["/new"] = Png(5);
        images.Request(late, web.Address + "new");
        stage.Run(8);
        // About nine seconds after the failure the late request is still held back. Two seconds
        // more and it goes out, so the pause ends between nine and eleven.
        Assert.Single(asked);
        stage.Run(2);
        await Until(() => late.Image != null);
        Assert.Null(early.Image);
    }

    [Theory]
    [InlineData("torn file")]
    [InlineData("no picture")]
    public async Task Damaged_cache_files_are_downloaded_again(string damage)
    {
        var picture = Add();
        Start().Request(picture, web.Address + "blue");
        await Until(() => picture.Image != null);
        string file = Assert.Single(Directory.GetFiles(folder));
        // Blue is noise, so its file is long enough to lose 3,000 bytes and still begin like a
        // PNG. The other damage leaves nothing that resembles an image.
        File.WriteAllBytes(file, damage == "torn file" ? File.ReadAllBytes(file)[..^3000] : [1, 2, 3]);
        // Cleared so that the next wait can't be satisfied by the old image.
        picture.Image = null;
        Start().Request(picture, web.Address + "blue");
        await Until(() => picture.Image != null);
        Assert.Equal(["/blue", "/blue"], asked);
        Assert.Equal(pictures["/blue"], File.ReadAllBytes(file));
    }

    [Fact]
    public async Task Responses_that_are_no_valid_image_are_rejected()
    {
        pictures["/gif"] = [.. "GIF89a"u8];
        pictures["/huge"] = Png(4097);
        // A valid picture with 10 MB appended, so only its length can be the reason to reject it.
        pictures["/long"] = [.. Png(2), .. new byte[10 * 1024 * 1024]];
        pictures["/empty"] = [];
        var faults = new List<string>();
        foreach (string name in new[] { "gif", "huge", "long", "empty" })
            Repository().RequestImage(new(web.Address + name, _ => Assert.Fail(name)) { Error = faults.Add });
        await Until(() => faults.Count == 4);
        Assert.All(faults, fault => Assert.Equal("Wrong image format", fault));
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void The_disk_cache_keeps_the_most_recently_used_images()
    {
        // Room for two files. "a" is read at second 1 and 3, "b" is stored at 2, so when "c"
        // arrives at 4, "b" is the one unused for longest and goes. The clock must pass between
        // the steps, or the times would be equal.
        var disk = new DiskCache(folder, 2, clock);
        foreach (string key in "abc".Select(key => key.ToString()))
        {
            disk.Put(key, [1]);
            clock.Pass(1);
            disk.Get("a");
            clock.Pass(1);
        }
        Assert.Equal(["a", "c"], "abc".Select(key => key.ToString()).Where(key => disk.Get(key) != null));
        disk.Clear();
        Assert.Null(disk.Get("a"));
    }

    [Fact]
    public void Nothing_is_written_to_the_disk_after_the_game_has_ended()
    {
        var disk = new DiskCache(folder, 2, clock);
        disk.Dispose();
        // A late Put must do nothing, without an exception.
        disk.Put("late", [1]);
        Assert.Empty(Directory.GetFiles(folder));
    }

    static byte[] Png(int size)
    {
        using var bitmap = new SKBitmap(size, size);
        // The noise can't be compressed.
        if (size == 64) bitmap.Pixels = [.. Enumerable.Range(0, size * size).Select(i => new SKColor((uint)(i * 2654435761)))];
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    Picture Add() => stage.Root.Add(new Picture());

    /// <summary>
    /// The disk cache has room for 200 images, so that tests only vary the capacity of the memory
    /// cache.
    /// </summary>
    ImageRepository Repository(int capacity = 100) =>
        new(http, new RoutineRunner(stage, log), pendingWork, log, new(folder, 200, clock), capacity);

    TextureRequestClient Start(int capacity = 100) => new(Repository(capacity), stage);

    /// <summary>
    /// The short steps use up little of the game time that the retry test counts.
    /// </summary>
    Task Until(Func<bool> condition) => Soon.Is(condition, () => stage.Step(0.01f));
}
