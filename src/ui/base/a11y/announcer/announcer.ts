export type AnnouncePriority = "critical" | "high" | "medium";
/** A symbol announces its description, and lets a caller tell two equal texts apart. */
export type Announcement = string | symbol;

/** Tells assistive technology of a change that neither focus nor a role expresses. */
export interface Announcer {
  announce(message: Announcement, priority?: AnnouncePriority): void;
  /** Answers with a function that announces on its first call only. */
  createAnnounceOnce(message: Announcement, priority?: AnnouncePriority): () => void;
}

export function createAnnouncer(announce: Announcer["announce"]): Announcer {
  return {
    announce,
    createAnnounceOnce(message, priority) {
      let isDone = false;
      return () => {
        if (!isDone) announce(message, priority);
        isDone = true;
      };
    },
  };
}
