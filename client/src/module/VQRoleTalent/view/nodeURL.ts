import { VQRoleTalentTbl } from "../../../tbl";

/** "_3" is the lit picture. */
export const nodeURL = ({ icon }: VQRoleTalentTbl, isActive: boolean): string =>
  `dynamic/ui/VQRoleTalent/${icon}_${isActive ? 3 : 1}.png`;
