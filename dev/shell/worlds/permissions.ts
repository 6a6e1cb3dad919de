// The browser allows everything, so the application's handlers are asked from here.
import { ask } from "./link.ts";
import { CAMERA_PICTURE, film, SCREEN_PICTURE } from "./test_pictures.ts";

const denied = () => new DOMException("Permission denied", "NotAllowedError");

/**
 * Only an answer of exactly true grants; undefined or any other value is a refusal.
 */
async function isGranted(permission: string, details = {}): Promise<boolean> {
  return (await ask({ kind: "permission", permission, url: location.href, details })) === true;
}

/** Makes a method that gives a promise ask for a permission first. */
function guard(owner: object | undefined, method: string, permission: string): void {
  // An owner or method that the browser does not offer here, such as the clipboard outside secure
  // contexts, is left absent.
  const original = owner && Reflect.get(owner, method);
  if (!original) return;
  Reflect.set(owner, method, async function (this: unknown, ...args: unknown[]) {
    if (!(await isGranted(permission))) throw denied();
    // Passes on the caller's `this`, which a method on a prototype needs to know its element or
    // navigator.
    return Reflect.apply(original, this, args);
  });
}

function guardMedia(devices: MediaDevices): void {
  // Bound before the method is replaced below, because the replacement still calls it.
  const getUserMedia = devices.getUserMedia.bind(devices);
  // Searching the text finds the setting at any depth of the constraints. A missing track is
  // written as null, since undefined would give no text to search.
  const isDesktop = (track: unknown) =>
    JSON.stringify(track ?? null).includes('"chromeMediaSource":"desktop"');

  const demand = async (permission: string, { audio, video }: MediaStreamConstraints) => {
    // With { audio: true, video: false } this leaves ["audio"].
    const mediaTypes = [audio && "audio", video && "video"].filter(Boolean);
    if (!(await isGranted(permission, { mediaTypes, securityOrigin: `${location.origin}/` }))) throw denied();
  };

  devices.getUserMedia = async (constraints = {}) => {
    const { audio, video } = constraints;
    if (isDesktop(video) || isDesktop(audio)) {
      // Nobody chooses a source here: without an id the page gets the whole desktop.
      await demand("display-capture", constraints);
      return new MediaStream(film(SCREEN_PICTURE));
    }
    await demand("media", constraints);

    // The browser's test devices judge the constraints and give the sound.
    const stream = await getUserMedia(constraints);
    // The test device's picture is not used, so its tracks are stopped and filmed ones take their
    // place; the sound tracks are kept.
    for (const track of stream.getVideoTracks()) track.stop();
    return new MediaStream([...(video ? film(CAMERA_PICTURE) : []), ...stream.getAudioTracks()]);
  };
  devices.getDisplayMedia = async (options = {}) => {
    const audio = Boolean(options.audio);
    // A display capture counts as video whatever the options say; only the sound depends on them.
    await demand("display-capture", { audio, video: true });
    // A second question follows the permission, and a falsy answer fails in the same way as a
    // refusal.
    if (!(await ask({ kind: "display-media", url: location.href, audio }))) throw denied();
    return new MediaStream(film(SCREEN_PICTURE));
  };
}

export function guardPermissions(): void {
  if (navigator.mediaDevices) guardMedia(navigator.mediaDevices);
  guard(navigator.clipboard, "read", "clipboard-read");
  guard(navigator.clipboard, "readText", "clipboard-read");
  guard(navigator.clipboard, "write", "clipboard-sanitized-write");
  guard(navigator.clipboard, "writeText", "clipboard-sanitized-write");
  guard(navigator.wakeLock, "request", "screen-wake-lock");
  guard(Navigator.prototype, "requestMIDIAccess", "midi");
  // Set on the prototype, so it holds for all elements.
  guard(Element.prototype, "requestFullscreen", "fullscreen");
  // A refusal is an ordinary result here and does not throw.
  Notification.requestPermission = async () => ((await isGranted("notifications")) ? "granted" : "denied");
}
