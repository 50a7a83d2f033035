import { type DisplayNode, type Skeleton } from "../../../../engine";
import type { UserPetTalenData } from "../../../message/game/userPetTalenMsg";
import type { UI_PetDesc } from "../../../res/ui/VQPetDesc";
import { VQPetPreviewTbl, type VQPetTbl } from "../../tbl";
import { playSk, showSK } from "../../utils/VQViewUtils/skeletons";
import { shownGrade } from "../item/rewardLook";
import { PetCatalogue } from "./PetCatalogue";

/** The room for a pet's trunk on a stage, whatever its form. */
const STAGE = { width: 640, height: 520 };
const MOST_SCALE = 3;
const AURA_SCALE = 2.4;

/** A pet, large, on the lower edge of `holder`. */
export async function showLargePet(
  holder: DisplayNode,
  row: VQPetTbl,
  talents?: UserPetTalenData,
): Promise<Skeleton | undefined> {
  const figure = await PetCatalogue.createPetSpine(
    row.id,
    holder,
    MOST_SCALE,
    false,
    null,
    talents,
  );
  const preview = VQPetPreviewTbl.getAllCfg().find(({ type }) => type === row.breed);
  const scale =
    figure && Math.min(MOST_SCALE, STAGE.height / figure.height, STAGE.width / figure.width);
  figure?.setScale((scale ?? 1) * (preview?.skinUIscale[1] ?? 1)).play("idle_a", true);
  return figure;
}

/** The same in the light of its quality, and with its aura if it is reborn. */
export function showOnStage(
  { m_spine, m_light, m_aura }: Pick<UI_PetDesc, "m_spine" | "m_light" | "m_aura">,
  row: VQPetTbl,
  talents?: UserPetTalenData,
): Promise<Skeleton | undefined> {
  const aura = PetCatalogue.getPetReburnEff(row.id);
  m_light.quality = shownGrade(row.quality);
  if (aura) void showSK(`dynamic/uieffect/${aura}`, m_aura, { scale: AURA_SCALE });
  else m_aura.removeChildren(true);
  return showLargePet(m_spine, row, talents);
}

/** Plays one motion, and stands again. */
export async function frolic(
  figure: Skeleton | undefined,
  motion = "attack_spell_a",
): Promise<void> {
  if (!figure || figure.destroyed || figure.currentAnimation === motion) return;
  await playSk(motion, figure);
  if (!figure.destroyed) figure.play("idle_a", true);
}
