import * as stylex from "@stylexjs/stylex";
import { useEffect, useState } from "react";
import { Tooltip } from "../overlay/tooltip/tooltip.tsx";
import { radius, space } from "../tokens/shape.stylex.ts";

const styles = stylex.create({
  code: { display: "block", imageRendering: "pixelated" },
  // White in every theme: scanners need a light margin.
  bordered: { padding: space.u1, borderRadius: radius.elementSharpest, backgroundColor: "white" },
});

type QrCodeGenerator = (data: string, options: { scale: number; margin: number }) => Promise<string>;

const generateOnDemand: QrCodeGenerator = async (data, options) => {
  const { toDataURL } = await import(/* webpackChunkName: "qr_code" */ "qrcode");
  return toDataURL(data, options);
};

export interface QrCodeImageProps {
  data: string;
  /** The side of each square, in pixels. */
  scale?: number;
  toDataURL?: QrCodeGenerator;
  /** By default the data itself. */
  alt?: string;
  bordered?: boolean;
  /** The label of a tooltip. */
  title?: string;
  testId?: string;
}

/** A text as a QR code. It shows nothing until the code is ready, nor for a text that cannot be encoded. */
export function QrCodeImage({
  data,
  scale = 4,
  toDataURL = generateOnDemand,
  alt = data,
  bordered,
  title,
  testId,
}: QrCodeImageProps) {
  const [src, setSrc] = useState<string>();

  useEffect(() => {
    let isLatest = true;
    const show = (url: string | undefined) => isLatest && setSrc(url);
    toDataURL(data, { scale, margin: 0 }).then(show, () => show(undefined));
    return () => {
      isLatest = false;
    };
  }, [data, scale, toDataURL]);

  if (!src) return null;
  const image = (
    <img
      src={src}
      alt={alt}
      data-testid={testId}
      {...stylex.props(styles.code, bordered && styles.bordered)}
    />
  );
  return title ? <Tooltip label={title}>{image}</Tooltip> : image;
}
