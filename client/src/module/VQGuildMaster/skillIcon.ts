/*
 * Builds a skill's icon path from its table row.
 */
import { VQGuildMasterTbl } from "../../tbl";

export const skillIcon = ({ effect_icon }: VQGuildMasterTbl): string =>
  `dynamic/icon/VQskill/${effect_icon}.png`;
