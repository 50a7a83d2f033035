/*
 * Draws one stand of the formation. showStand sets the background, title and sparkle on each call,
 * but makes a figure only when the look noted in `shown` has changed. A new figure is posed by a
 * callback once it is ready, one that stays is posed at once. Both ways end in strikePose, so the
 * pose is right whichever was taken.
 */
import { itemURL, Skeleton } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { onDark } from "../../../res/ui/VQCommon";
import type { PetStand } from "../../../res/ui/VQPet";
import { DC } from "../../manager/DataCenter";
import { VQQualityTbl } from "../../tbl";
import { showLocalPlayer, showSK } from "../../utils/VQViewUtils";
import { shownGrade } from "../item/rewardLook";
import { PetMgr } from "../VQPet/PetMgr";
import { qualityOf } from "../VQPet/rules/compose";

export const FIGURE_SCALE = 0.92;
const HERO_GRADE = 1;
const SPARKLE = { url: "dynamic/uieffect/petStand/fireflies", fromGrade: 5, scale: 0.28 };

/** An animation, and 1 to look right or -1 to look left. */
export type Pose = readonly [animation: string, facing: number];

/** What each stand shows, so that a figure which stays is not made again. */
const shown = new WeakMap<PetStand, string>();

/** Draws one slot: the hero, a pet, or nobody. True when another figure has come on it. */
export function showStand(
  stand: PetStand,
  entry: DeputyGS2C | null,
  isOpen: boolean,
  pose: Pose,
): boolean {
  const { nickname, userPetTaletData: talents } = DC.selfVo;
  const pet = PetMgr.petDataIsMe(entry) ? null : entry;
  // The grade chooses the background: that of the pet's quality, 1 for the hero, 0 for a stand
  // without anybody.
  const grade = pet ? shownGrade(qualityOf(pet)) : entry ? HERO_GRADE : 0;
  stand.m_state.selectedPage = entry ? "filled" : isOpen ? "empty" : "locked";
  stand.m_bg.url = itemURL("VQPet", `formationBg${grade}`);
  stand.m_title.set({
    text: pet ? `${PetMgr.getPetName(pet.cfgId, talents)} ${pet.lv}级` : entry ? nickname : "",
    color: pet ? VQQualityTbl.getColor(grade) : onDark.main,
  });
  stand.m_sparkle.visible = grade >= SPARKLE.fromGrade;
  // The effect is loaded when it is first needed and stays on the stand; later calls only show or
  // hide it.
  if (stand.m_sparkle.visible && stand.m_sparkle.children.length === 0)
    void showSK(SPARKLE.url, stand.m_sparkle, { scale: SPARKLE.scale });

  // Id and skin make up the look: a pet that gains a level keeps its figure, one that gets another
  // skin is made anew.
  const look = `${entry?.id} ${pet && PetMgr.getPetSkinID(pet.cfgId, talents)}`;
  const isNew = shown.get(stand) !== look;
  const strike = () => strikePose(stand, pose);
  // Noted before the figure has loaded, so that a redraw in the meantime does not order a second
  // one.
  shown.set(stand, look);
  if (!entry) stand.m_pos.removeChildren(true);
  else if (isNew && pet)
    void PetMgr.createPetSpine(pet.cfgId, stand.m_pos, FIGURE_SCALE, false, strike, talents);
  else if (isNew) void showLocalPlayer(stand.m_pos, FIGURE_SCALE).then(strike);
  else strike();
  // A stand that has just been emptied has a new look too, but nobody has come on it.
  return isNew && entry !== null;
}

function strikePose({ m_pos }: PetStand, [animation, facing]: Pose): void {
  for (const figure of m_pos.children) {
    if (!(figure instanceof Skeleton)) continue;
    // The sign of the scale turns the figure: -1 gives -0.92, the mirror image at the same size.
    figure.scaleX = FIGURE_SCALE * facing;
    // An animation that is already running goes on instead of being started again.
    if (figure.currentAnimation !== animation) figure.play(animation, true);
  }
}
