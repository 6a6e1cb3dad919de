import { notNull } from "../guards.ts";
import { checkArgument } from "../preconditions.ts";

type Scalar = string | number;
/** `true` is written as the bare name, a list as one pair per element, and nothing not at all. */
export type ParamValue = Scalar | boolean | null | undefined | readonly (Scalar | null | undefined)[];
export type Params = ReadonlyMap<string, ParamValue> | Readonly<Record<string, ParamValue>>;

export class UrlBuilder {
  private readonly params = new Map<string, true | readonly Scalar[]>();

  private constructor(private readonly path: string) {}

  static forPath(path: string, params?: Params): UrlBuilder {
    checkArgument(!path.includes("?"));
    return new UrlBuilder(path).withParams(params);
  }

  static joinAndEncodeSegments(segments: readonly string[], params?: Params): UrlBuilder {
    checkArgument(segments.length > 0 && !segments.some((segment) => segment.includes("?")));
    return UrlBuilder.forPath(`/${segments.map(encodeURIComponent).join("/")}`, params);
  }

  withParams(params: Params = {}): this {
    for (const [name, value] of params instanceof Map ? params : Object.entries(params))
      this.withParam(name, value);
    return this;
  }

  withParam(name: string, value: ParamValue): this {
    checkArgument(name !== "" && !this.params.has(name));
    if (value == null) return this;

    if (Array.isArray(value)) {
      const elements = value.filter(notNull);
      checkArgument(elements.every(isScalar));
      if (elements.length > 0) this.params.set(name, elements);
    } else {
      checkArgument(
        isScalar(value) || typeof value === "boolean",
        "invalid param value type: {}",
        typeof value,
      );
      this.params.set(name, value === true || [String(value)]);
    }
    return this;
  }

  toURI(): string {
    const pairs = [...this.params].flatMap(([name, values]) => {
      const key = encodeURIComponent(name);
      return values === true ? key : values.map((value) => `${key}=${encodeURIComponent(value)}`);
    });
    return pairs.length > 0 ? `${this.path}?${pairs.join("&")}` : this.path;
  }
}

function isScalar(value: unknown): value is Scalar {
  return typeof value === "string" || typeof value === "number";
}
