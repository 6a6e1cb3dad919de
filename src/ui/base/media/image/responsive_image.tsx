import type { ComponentProps } from "react";

export interface ImageSource {
  src: string;
  density: number;
}

export interface ResponsiveImageProps extends Omit<ComponentProps<"img">, "srcSet"> {
  alt: string;
  sources: readonly ImageSource[];
}

/** A picture from which the browser picks the source that suits the screen's density. */
export function ResponsiveImage({ alt, sources, src, ...attributes }: ResponsiveImageProps) {
  const densest = sources.toSorted((a, b) => b.density - a.density)[0];
  const srcSet = sources.map((source) => `${source.src} ${source.density}x`).join(", ");
  return <img {...attributes} alt={alt} src={src ?? densest?.src} srcSet={srcSet || undefined} />;
}
