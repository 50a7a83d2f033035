import type { DisplayNode } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { ResManager } from "../../manager/ResManager";
import { VQPetTbl } from "../../tbl";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { PetMgr } from "./PetMgr";

const HERO_SCALE = 1.5;

interface LineupPlace {
  readonly isDisposed: boolean;
  visible: boolean;
  m_pos: DisplayNode;
  m_title: { text: string; color: string };
}

/** Who stands at a place of the player's lineup: he himself, a pet as its talents have made it, or nobody. */
export function showLineupPlace(
  cell: LineupPlace,
  entry: Pick<DeputyGS2C, "id" | "cfgId"> | undefined,
): void {
  if (cell.isDisposed) return;
  const { nickname, userPetTaletData: talents } = DC.selfVo;
  const isMe = PetMgr.petDataIsMe(entry);
  // An empty place may hold a blank record.
  const row = isMe ? undefined : VQPetTbl.getCfg(entry?.cfgId ?? 0);
  cell.visible = isMe || row !== undefined;
  if (isMe) {
    cell.m_title.text = nickname;
    void showLocalPlayer(cell.m_pos, HERO_SCALE);
  } else if (row) {
    ResManager.setLabWithQuality(cell.m_title, row.quality, PetMgr.getPetName(row.id, talents));
    void PetMgr.createPetSpine(row.id, cell.m_pos, 1, false, null, talents);
  }
}
