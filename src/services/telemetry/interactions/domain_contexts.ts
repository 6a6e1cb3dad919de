/** A group of properties that describes where an interaction took place, such as the open design. */
export interface DomainContext<Props extends object = object> {
  readonly contextName: string;
  serialize(properties: Props): unknown;
}

/** Supplies a context to every interaction that has not set it by the time it ends. */
export interface DomainContextProvider<Props extends object = object> {
  readonly context: DomainContext<Props>;
  getProps(): Props;
}

export class DomainContextProviderRegistry {
  readonly providers = new Map<string, DomainContextProvider>();

  /** Replaces an earlier provider of the same context. */
  register<Props extends object>(provider: DomainContextProvider<Props>): void {
    this.providers.set(provider.context.contextName, provider);
  }
}
