/** Resolves, with an element that is in no document, once the video has a frame to show. */
export function loadVideoFirstFrame(src: string): Promise<HTMLVideoElement> {
  return new Promise((resolve, reject) => {
    const video = document.createElement("video");
    video.src = src;
    video.addEventListener("loadeddata", () => resolve(video), { once: true });
    video.addEventListener("error", () => reject(video.error), { once: true });
    video.load();
  });
}
