/*
 * Gives a science's picture path, or an empty string without a row.
 */
import { VQGuildScienceTbl } from "../../tbl";

export const scienceIcon = (id: number): string => {
  const row = VQGuildScienceTbl.getCfg(id);
  return row ? `dynamic/icon/VQfunction/${row.icon}.png` : "";
};
