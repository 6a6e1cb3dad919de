import { type AnnotationsMap, action, actionBound, makeObservable as annotate, configure } from "mobx";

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
 * agree, that a member need not have been assigned yet, and that a function assigned to an action later is an
 * action too. Name private members in the second type argument.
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
      if (annotation === action || annotation === actionBound) {
        defineAction(target, member, annotation === actionBound);
        Reflect.deleteProperty(fresh, member);
      } else if (!(member in target)) {
        Reflect.set(target, member, undefined);
      }
    }
  }
  annotate(target, fresh);
}

function defineAction(target: object, member: string, isBound: boolean): void {
  const wrap = (value: unknown) =>
    typeof value === "function" ? action(member, isBound ? value.bind(target) : value) : value;
  let current = wrap(Reflect.get(target, member));
  Object.defineProperty(target, member, {
    configurable: true,
    get: () => current,
    set: (value) => {
      current = wrap(value);
    },
  });
}
