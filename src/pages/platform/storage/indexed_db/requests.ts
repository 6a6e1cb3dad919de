/** The platform's errors arrive in events, without a stack. This lends them the stack of the operation's start. */
export function captureStacktrace(operation: string): (error: unknown) => unknown {
  const origin = new Error(operation);
  return (error) => {
    if (error instanceof Error && !error.stack) error.stack = origin.stack;
    return error;
  };
}

export function promisifyRequestEvents<T>(request: IDBRequest<T>): Promise<T> {
  const withStack = captureStacktrace("idb promisify_request_events error");
  return new Promise((resolve, reject) => {
    // A cursor's request fires once per step, so neither listener may outlive this one.
    function settle(event: Event) {
      request.removeEventListener("success", settle);
      request.removeEventListener("error", settle);
      try {
        if (event.type === "success") resolve(request.result);
        else reject(withStack(request.error));
      } catch (error) {
        reject(withStack(namingStore(error, request)));
      }
    }
    request.addEventListener("success", settle);
    request.addEventListener("error", settle);
  });
}

function namingStore(error: unknown, request: IDBRequest): unknown {
  if (!(error instanceof DOMException) || !request.source) return error;
  const source = "source" in request.source ? request.source.source : request.source;
  const { name } = "objectStore" in source ? source.objectStore : source;
  return new DOMException(`${error.message} (store=${name})`, error.name);
}
