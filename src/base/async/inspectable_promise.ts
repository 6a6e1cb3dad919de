export type PromiseState<T> =
  | { readonly kind: "pending" }
  | { readonly kind: "resolved"; readonly value: T }
  | { readonly kind: "rejected"; readonly reason: unknown };

/** A promise whose outcome can be read without waiting for it. Its rejection counts as handled. */
export class InspectablePromise<T> {
  private currentState: PromiseState<T> = { kind: "pending" };

  constructor(readonly promise: Promise<T>) {
    promise.then(
      (value) => {
        this.currentState = { kind: "resolved", value };
      },
      (reason) => {
        this.currentState = { kind: "rejected", reason };
      },
    );
  }

  get state(): PromiseState<T> {
    return this.currentState;
  }
}
