/*
 * Puts the furniture of the dog house on screen: showFurniture walks the places and hands each,
 * with its configured row, to showPiece, which hides the place or gives it a picture and an
 * animation. showPiece can also redraw a single place by itself.
 */
import { VQResUrlEm } from "../../VQDefines";
import { type VQPartnerInteractFurnitureTbl } from "../../tbl";
import { isEmptyPlace } from "./rules";
import type { VQDogDataBase } from "./VQDogDataBase";
import type { VQDogHouse } from "./VQDogHouse";

const FURNITURE_URL = "dynamic/vqdog/furniture/";

/** Every place with what stands there. */
export function showFurniture(house: VQDogHouse, dataMgr: VQDogDataBase): void {
  // Places count from 0 and furniture types from 1, so place 0 takes the row of type 1.
  for (const no of house.furnitureArr.keys())
    showPiece(house, no, dataMgr.getFurnitureCfgByType(no + 1));
}

export function showPiece(
  house: VQDogHouse,
  no: number,
  row: VQPartnerInteractFurnitureTbl | undefined,
): void {
  const place = house.furnitureArr[no];
  const isShown = row !== undefined && !isEmptyPlace(row);
  place.m_icon.visible = place.m_spine.visible = isShown;
  if (!isShown) return;
  if (row.picture) place.m_icon.icon = `${FURNITURE_URL}${row.picture}.png`;
  if (row.playSpine) house._showSpine(VQResUrlEm.skillBaseUrl + row.playSpine, place.m_spine, 1);
  else place.m_spine.removeChildren(true);
}
