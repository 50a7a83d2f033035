/*
 * Looks up a mood's name, giving an empty string when no row matches.
 */
import { VQPartnerInteractMoodTbl } from "../../tbl";

export const moodName = (mood: number): string =>
  VQPartnerInteractMoodTbl.getCfgByMood(mood)?.mood_name ?? "";
