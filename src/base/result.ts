/** An outcome whose failure is expected, and so is returned rather than thrown. */
export type Result<T, E> = Success<T> | Failure<E>;

class Success<T> {
  readonly ok = true;

  constructor(readonly value: T) {}

  map<U>(transform: (value: T) => U): Success<U> {
    return new Success(transform(this.value));
  }

  flatMap<U, E>(transform: (value: T) => Result<U, E>): Result<U, E> {
    return transform(this.value);
  }

  get(): T {
    return this.value;
  }
}

class Failure<E> {
  readonly ok = false;

  constructor(readonly error: E) {}

  map(): this {
    return this;
  }

  flatMap(): this {
    return this;
  }

  get(): undefined {
    return undefined;
  }
}

const EMPTY_SUCCESS = new Success(undefined);
const EMPTY_FAILURE = new Failure(undefined);

export function ok(): Success<undefined>;
export function ok<T>(value: T): Success<T>;
export function ok(value?: unknown) {
  return value === undefined ? EMPTY_SUCCESS : new Success(value);
}

export function err(): Failure<undefined>;
export function err<E>(error: E): Failure<E>;
export function err(error?: unknown) {
  return error === undefined ? EMPTY_FAILURE : new Failure(error);
}
