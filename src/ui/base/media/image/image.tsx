import { PlaceholderSwap } from "#ui/base/feedback/skeleton/placeholder_swap.tsx";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { ImageElement } from "./image_element.tsx";
import { ImageFallback, ImagePlaceholder } from "./image_stand_ins.tsx";
import { type ImageRenderer, LoadingImage, type LoadingImageProps } from "./loading_image.tsx";
import { type LoadStatus, type MediaLoad, useLoadStatus } from "./use_load_status.ts";

export interface ImageProps extends Partial<LoadingImageProps> {
  /** The status, for a caller that knows it. "none" draws the picture at once, with nothing in its place. */
  imageStatus?: LoadStatus | "none";
  /** Loads the picture before any element is drawn. Keep it the same between renders. */
  loader?: MediaLoad;
}

/** A picture with a placeholder for the time it loads, and a fallback for when it fails. */
export function Image({ imageStatus, loader, onStatusChange, ...ownProps }: ImageProps) {
  const props = { ...ownProps, render: resolveImageRenderer(ownProps.render) };
  const { src, render, placeholder, fallback, ...element } = props;
  if (imageStatus === "none") return render({ ...element, src });
  if (imageStatus || !src) return <StatusImage {...props} status={imageStatus} />;
  if (loader) return <ImageLoaderGate {...props} src={src} loader={loader} onStatusChange={onStatusChange} />;
  return <LoadingImage key={src} {...props} onStatusChange={onStatusChange} />;
}

/** A renderer from outside the kit knows no style lists, so it gets a class name and an inline style. */
function resolveImageRenderer(render: ImageRenderer = ImageElement): ImageRenderer {
  if (render === ImageElement) return (props) => <ImageElement {...props} />;
  return ({ styles, ...props }) => render({ ...props, ...mergeStyleProps(props, styles) });
}

function ImageLoaderGate({
  loader,
  onStatusChange,
  ...props
}: LoadingImageProps & { src: string; loader: MediaLoad }) {
  const status = useLoadStatus({ src: props.src, loader, onStatusChange, keepsStatus: true });
  return <StatusImage {...props} status={status} />;
}

function StatusImage({
  status,
  render,
  placeholder,
  fallback = <ImageFallback />,
  ...element
}: LoadingImageProps & { status?: LoadStatus }) {
  return (
    <PlaceholderSwap
      expand
      loading={status === "loading"}
      placeholder={placeholder === undefined ? <ImagePlaceholder src={element.src} /> : placeholder}
      content={status === "error" ? fallback : render(element)}
    />
  );
}
