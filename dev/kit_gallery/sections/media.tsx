/*
 * Shows thumbnails, a thumbnail with a custom loader, a video loader and scroll areas, using
 * generated artwork and a clip recorded in the browser. Components report their progress through
 * status callbacks, which either write to the event log or set state that an `output` element
 * prints. A picture address that fails is used on purpose in several places, so that the failing
 * path can be seen as well as the working one.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Checkbox } from "#ui/base/form/checkbox/checkbox.tsx";
import { CalendarIcon } from "#ui/base/icons/icons.ts";
import { IconThumbnail } from "#ui/base/media/thumbnail/icon_thumbnail.tsx";
import { ThumbnailBox } from "#ui/base/media/thumbnail/thumbnail_box.tsx";
import { SkeletonThumbnail, ThumbnailImage } from "#ui/base/media/thumbnail/thumbnail_image.tsx";
import { MediaLoader } from "#ui/base/media/video/media_loader.tsx";
import { ScrollArea } from "#ui/base/scroll/scroll_area/scroll_area.tsx";
import { artwork, BROKEN_PICTURE } from "../artwork.ts";
import { Example, useEventLog } from "../example.tsx";

const styles = stylex.create({
  viewport: { width: 300, height: 160 },
  column: { display: "grid", gap: 8 },
  row: { display: "flex", gap: 8 },
});

/**
 * Spread into most of the thumbnails so that they match. Read as width over height, 160 / 1.6
 * makes them 100 pixels high.
 */
const SIZE = { width: 160, aspectRatio: 1.6 };
const HUES = [0, 60, 120, 180, 240];

function Pictures() {
  const { log, output } = useEventLog();
  return (
    <Example title="Pictures">
      <ThumbnailImage {...SIZE} src={artwork(210)} alt="Hills" />
      <ThumbnailImage {...SIZE} src={BROKEN_PICTURE} alt="Broken" onStatusChange={log} />
      <SkeletonThumbnail {...SIZE} borderRadius="elementSmall" />
      <IconThumbnail {...SIZE} icon={CalendarIcon} />
      {output}
    </Example>
  );
}

/** Gives up on the broken picture only after a second. */
function loadSlowly(src: string): Promise<void> {
  // Any other address resolves at once, which makes the quick button contrast with the slow one.
  // The rejection carries no reason, since the timer calls `reject` without arguments.
  return new Promise((resolve, reject) => (src === BROKEN_PICTURE ? setTimeout(reject, 1000) : resolve()));
}

function OwnLoader() {
  // Changing this state is all the buttons do; the thumbnail gets the new address and runs it
  // through `loadSlowly`. Pressing the quick button within the second swaps the source while the
  // broken load is still pending.
  const [src, setSrc] = useState(artwork(90));
  const [status, setStatus] = useState("");
  return (
    <Example title="Own loader">
      <ThumbnailImage {...SIZE} src={src} alt="Chosen" loader={loadSlowly} onStatusChange={setStatus} />
      <Button onClick={() => setSrc(BROKEN_PICTURE)}>Slow and broken</Button>
      <Button onClick={() => setSrc(artwork(300))}>Quick</Button>
      <output>{status}</output>
    </Example>
  );
}

/** A second of a growing bar, made on the spot so that the gallery needs no video file. */
async function recordClip(): Promise<string> {
  const canvas = document.createElement("canvas");
  const recorder = new MediaRecorder(canvas.captureStream());
  // Listens before recording starts so that the event can't be missed. As `start` gets no time
  // slice, the recorder holds its data back and hands it over after `stop`.
  const recorded = new Promise<BlobEvent>((resolve) => recorder.addEventListener("dataavailable", resolve));
  recorder.start();
  // Sixty frames last about a second on a 60 Hz screen. The bar grows by 5 pixels a frame and ends
  // at 60 × 5 = 300, the default width of a canvas, so it just fills it.
  for (let frame = 1; frame <= 60; frame++) {
    canvas.getContext("2d")?.fillRect(0, 0, frame * 5, canvas.height);
    // Gives the browser a chance to paint between steps. Drawn without a pause, the bar would
    // reach full width before the stream could capture it growing. Browsers hold back animation
    // frames in a hidden tab, so recording waits there.
    await new Promise(requestAnimationFrame);
  }
  recorder.stop();
  // The wait has to come after `stop`, because the data arrives in answer to it; waiting earlier
  // would never end.
  return URL.createObjectURL((await recorded).data);
}

function Clip() {
  // Undefined until a recording finishes. The video source falls back to the broken picture until
  // then, so the poster and the failure status can be seen first.
  const [clip, setClip] = useState<string>();
  const [plays, setPlays] = useState(true);
  const [status, setStatus] = useState("");
  return (
    <Example title="Video">
      <MediaLoader
        {...SIZE}
        borderRadius="element"
        posterSrc={artwork(150)}
        posterAlt="Poster"
        videoSrc={clip ?? BROKEN_PICTURE}
        playState={plays ? "play" : "pause"}
        onVideoStatusChange={setStatus}
      />
      <Button onClick={async () => setClip(await recordClip())}>Record a clip</Button>
      <Checkbox label="Play" checked={plays} onChange={(_, checked) => setPlays(checked)} />
      <output>{status}</output>
    </Example>
  );
}

export default function Media() {
  // The same elements go into both scroll areas, and React mounts a separate set in each. Five
  // pictures with 8 pixel gaps come to about 532 pixels in a column and 832 in a row, more than
  // the 300 by 160 viewport, so both areas have something to scroll.
  const pictures = HUES.map((hue) => <ThumbnailImage key={hue} {...SIZE} src={artwork(hue)} />);
  return (
    <>
      <Pictures />
      <Example title="Fitted">
        {[2, 1, 20, 0.5].map((ratio) => (
          <ThumbnailBox key={ratio} width={160} aspectRatio={4 / 3} fit="contain">
            <ThumbnailImage src={artwork(20)} alt={`Ratio ${ratio}`} aspectRatio={ratio} />
          </ThumbnailBox>
        ))}
      </Example>
      <OwnLoader />
      <Clip />
      <Example title="Scroll areas">
        <div {...stylex.props(styles.viewport)}>
          <ScrollArea ariaLabel="Column" shadow={{ type: "fade", background: "surface" }}>
            <div {...stylex.props(styles.column)}>{pictures}</div>
          </ScrollArea>
        </div>
        <div {...stylex.props(styles.viewport)}>
          <ScrollArea ariaLabel="Row" direction="horizontal" scrollbar="hidden" shadow={{ type: "shadow" }}>
            <div {...stylex.props(styles.row)}>{pictures}</div>
          </ScrollArea>
        </div>
      </Example>
    </>
  );
}
