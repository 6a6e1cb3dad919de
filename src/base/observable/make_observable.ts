import { type AnnotationsMap, makeObservable as annotate, configure } from "mobx";

export class MakeObservableError extends Error {
  override readonly name = "MakeObservableError";
}

const appliedAnnotations = new WeakMap<object, Map<string, unknown>>();

/** Called once by each entry, before any store exists: observed state changes only inside actions. */
export function configureObservables(): void {
  configure({ enforceActions: "observed" });
}

/**
 * MobX's `makeObservable`, except that a class and its base class may both annotate a member as long as they
 * agree, and that a member need not have been assigned yet. Name private members in the second type argument.
 */
export function makeObservable<T extends object, PrivateKeys extends PropertyKey = never>(
  target: T,
  annotations: AnnotationsMap<T, NoInfer<PrivateKeys>>,
): void {
  const applied = appliedAnnotations.get(target) ?? new Map<string, unknown>();
  appliedAnnotations.set(target, applied);

  const fresh = { ...annotations };
  for (const [member, annotation] of Object.entries(annotations)) {
    if (applied.has(member)) {
      if (applied.get(member) !== annotation) {
        throw new MakeObservableError(
          `Can not apply a different decorator to the already decorated ${member} property. Check the parent class decorator is the same.`,
        );
      }
      Reflect.deleteProperty(fresh, member);
    } else if (annotation) {
      applied.set(member, annotation);
      if (!(member in target)) Reflect.set(target, member, undefined);
    }
  }
  annotate(target, fresh);
}
