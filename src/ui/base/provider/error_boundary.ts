import { Component, createContext, type ErrorInfo, type ReactNode } from "react";

/** True makes every boundary below pass errors on, where it would show its fallback. */
export const ErrorBoundaryRethrowContext = createContext(false);

export interface ErrorBoundaryProps {
  onError?: (error: unknown, info: ErrorInfo) => void;
  /** Goes before `fallback`. `reset` mounts the children anew. */
  fallbackRender?: (failure: { error: unknown; reset: () => void }) => ReactNode;
  fallback?: ReactNode;
  children?: ReactNode;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error?: unknown;
}

/** Keeps a failure to render its children from taking the whole page down. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  static override contextType = ErrorBoundaryRethrowContext;

  override state: ErrorBoundaryState = { hasError: false };

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { hasError: true, error };
  }

  private readonly reset = () => this.setState({ hasError: false });

  override componentDidCatch(error: unknown, info: ErrorInfo): void {
    this.props.onError?.(error, info);
  }

  override render(): ReactNode {
    const { children, fallbackRender, fallback } = this.props;
    const { hasError, error } = this.state;
    if (!hasError) return children;
    if (this.context) throw error;
    return fallbackRender ? fallbackRender({ error, reset: this.reset }) : fallback;
  }
}
