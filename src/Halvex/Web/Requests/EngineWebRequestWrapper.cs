using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>One attempt of a request. It checks the transfer once per frame.</summary>
public sealed class EngineWebRequestWrapper(IEngineWebRequestProxy transfer) : IDisposable
{
    readonly TaskCompletionSource<bool> taskSource = new();
    (string? Error, Dictionary<string, string>? Headers, string? Text)? fake;

    /// <summary>If true, the attempt doesn't end when the transfer has finished.</summary>
    public bool HoldCompletion { get; set; }

    /// <summary>The maximum time without progress. Zero means no limit.</summary>
    public TimeSpan ProgressTimeout { get; set; }

    /// <summary>Replaces the measured progress.</summary>
    public float? FakeProgress { get; set; }

    public string? Error => fake is { } response ? response.Error : transfer.Error;
    public int ResponseCode => fake == null && transfer.ResponseCode > 0 ? (int)transfer.ResponseCode : TransferErrors.FindStatus(ResponseHeaders, Error);
    public Dictionary<string, string>? ResponseHeaders => fake is { } response ? response.Headers : transfer.GetResponseHeaders();
    public byte[]? DownloadedBytes => fake is { } response ? response.Text == null ? null : Encoding.UTF8.GetBytes(response.Text) : transfer.DownloadedBytes;
    public string? DownloadedText => DownloadedBytes is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
    public float DownloadProgress => transfer.DownloadProgress;
    public float UploadProgress => transfer.UploadProgress;

    bool IsFinished => transfer.IsDone && !HoldCompletion;

    /// <returns>False if there was no progress for too long. The task is cancelled by disposal.</returns>
    public Task<bool> Run()
    {
        transfer.Send();
        TaskUtil.RunEngineRoutine(Watch()).ContinueWith(watched =>
        {
            if (watched.IsFaulted) taskSource.TrySetException(watched.FirstException);
            else taskSource.TrySetResult(IsFinished);
        });
        return taskSource.Task;
    }

    /// <summary>Ends the attempt with this response instead of a real one.</summary>
    public void FakeResponse(string? error, Dictionary<string, string>? responseHeaders, string? text)
    {
        fake = (error, responseHeaders, text);
        taskSource.TrySetResult(true);
    }

    public void Dispose()
    {
        taskSource.TrySetCanceled();
        transfer.Dispose();
    }

    IEnumerator Watch()
    {
        var clock = MainLoop.Current.Clock;
        var (lastProgress, lastChange) = (0f, clock.GetTimestamp());
        while (!taskSource.Task.IsCompleted && !IsFinished && (ProgressTimeout <= TimeSpan.Zero || clock.GetElapsedTime(lastChange) < ProgressTimeout))
        {
            yield return null;
            float progress = FakeProgress ?? DownloadProgress + UploadProgress;
            if (progress != lastProgress)
            {
                lastProgress = progress;
                lastChange = clock.GetTimestamp();
            }
        }
    }
}
