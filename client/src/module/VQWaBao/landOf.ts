import type { VQExploreEventWaBaoTbl } from "../../tbl";

/** The kind of ground of a map, as its background names it. */
export const landOf = (row: VQExploreEventWaBaoTbl | undefined): string =>
  row?.bg.replace("view-", "") ?? "forest";
