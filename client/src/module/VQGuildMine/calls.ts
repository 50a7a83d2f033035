/** What the guild mine calls its members for. */
import type { unionMine } from "../../../message/vq/unionWorks";
import { DC } from "../../manager/DataCenter";
import { PetMgr } from "../VQPet/PetMgr";
import { canDig } from "./rules/needs";

/** Nobody of his digs there, and those who are free could. The joint site is followed by the next at once. */
export function waitsForPets(site: unionMine): boolean {
  if (site.petList.length > 0) return false;
  const sites = Object.values(DC.unionMineDataIns.unionMineList);
  const away = sites.flatMap(({ petList }) => petList.map(({ id }) => id));
  return canDig(
    PetMgr.getAllPets().filter(({ id }) => !away.includes(id)),
    site,
  );
}
