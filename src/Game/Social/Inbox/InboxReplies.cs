/*
 * Shapes of the JSON replies that carry the inbox's lists and a single conversation. IsSuccess
 * guarantees what the readers then use without a null check.
 */
namespace Quellin.Game;

/// <summary>Both lists of the inbox.</summary>
public sealed class InboxResponseContainer : IHttpApiResponse
{
    public InboxResponse? message_box { get; set; }

    /// <summary>
    /// The lists must exist, but their data may be null; Items is empty then.
    /// </summary>
    public bool IsSuccess() => message_box is { messages: not null, notifications: not null };
}

public sealed class InboxResponse
{
    public InboxList<InboxMessageDataModel>? messages { get; set; }
    public InboxList<InboxNotificationDataModel>? notifications { get; set; }
}

public sealed class InboxList<T> where T : class
{
    public List<T?>? data { get; set; }

    /// <summary>The entries of <see cref="data"/> that aren't null.</summary>
    public List<T> Items => [.. (data ?? []).OfType<T>()];
}

public sealed class InboxMessagesBetweenResponseContainer : IHttpApiResponse
{
    public InboxList<InboxMessageDataModel>? messages_between { get; set; }

    /// <summary>
    /// Stricter than the inbox's check: a list without data counts as a failure.
    /// </summary>
    public bool IsSuccess() => messages_between?.data != null;
}
