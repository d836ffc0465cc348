using System;

namespace Quellin.Halvex.Core;

public interface IEither<out TLeft, out TRight>
{
    TOut Match<TOut>(Func<TLeft, TOut> funcLeft, Func<TRight, TOut> funcRight);
    void Match(Action<TLeft> actionLeft, Action<TRight> actionRight);
}

/// <summary>Exactly one of two values.</summary>
public sealed class Either<TLeft, TRight> : IEither<TLeft, TRight>
{
    readonly TLeft left = default!;
    readonly TRight right = default!;
    readonly bool isLeft;

    public Either(TLeft left) => (this.left, isLeft) = (left, true);
    public Either(TRight right) => this.right = right;

    public static Either<TLeft, TRight> Left(TLeft left) => new(left);
    public static Either<TLeft, TRight> Right(TRight right) => new(right);
    public static implicit operator Either<TLeft, TRight>(TLeft left) => new(left);
    public static implicit operator Either<TLeft, TRight>(TRight right) => new(right);

    public TOut Match<TOut>(Func<TLeft, TOut> funcLeft, Func<TRight, TOut> funcRight) => isLeft ? funcLeft(left) : funcRight(right);

    public void Match(Action<TLeft> actionLeft, Action<TRight> actionRight)
    {
        if (isLeft) actionLeft(left);
        else actionRight(right);
    }

    public override string ToString() => Match(held => $"Either(Left({held}))", held => $"Either(Right({held}))");
}
