/*
 * Lists finished recordings as download links, in the order in which they are passed in. Each link
 * points to the recording's object URL and suggests a .webm file name built from its id. The label
 * is made by describe from the creation time and the size, both in the runtime's own locale.
 */
import download from "lucide-static/icons/download.svg";
import { useId } from "react";
import { LinkButton } from "#ui/base/button/link_button.tsx";
import { createIcon } from "#ui/base/icons/create_icon.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import type { UploadedRecording } from "./harness_state.ts";

const DownloadIcon = createIcon({ medium: download });
const BYTES_PER_MEGABYTE = 1024 * 1024;

export function HarnessRecordingsList({ recordings }: { recordings: readonly UploadedRecording[] }) {
  // Ties the list to its visible title, which gives the list its accessible name.
  const titleId = useId();
  return (
    <Box
      background="surfaceRaised"
      borderRadius="containerStandard"
      gap="1.5u"
      padding="2u"
      shadow="surfaceRaised"
    >
      <Title id={titleId} size="small">
        Recordings
      </Title>
      <Box tagName="ul" ariaLabelledBy={titleId} gap="1u">
        {recordings.map((recording) => (
          <li key={recording.recordingId}>
            <LinkButton
              variant="secondary"
              stretch
              icon={DownloadIcon}
              href={recording.objectUrl}
              download={`harness_screen_recording_${recording.recordingId}.webm`}
            >
              {describe(recording)}
            </LinkButton>
          </li>
        ))}
      </Box>
    </Box>
  );
}

function describe({ createdAt, sizeInBytes }: UploadedRecording): string {
  // A size of 1,572,864 bytes shows as 1.5 and one of 3,000,000 as 2.86 in an English locale: at
  // most two decimals, and no trailing zeros.
  const megabytes = (sizeInBytes / BYTES_PER_MEGABYTE).toLocaleString(undefined, {
    maximumFractionDigits: 2,
  });
  return `${createdAt.toLocaleString()} (${megabytes} MB)`;
}
