import type { VQGuildWorldActivityTbl } from "../../tbl";

/** What one sees of the place of an activity. */
export const activityURL = ({ previewpic }: VQGuildWorldActivityTbl): string =>
  `dynamic/ui/${previewpic}.png`;
