import type { Owner } from "../../../../engine";
import { fromJson } from "../../../message/commands";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { TeamFighter } from "./VQTeamFormFiller";
import { PetSelectEm, VQPetSelectTipsData } from "../Tips/records/pets";

/**
 * Offers the player's pets for a place of his team, but for those that stand there already;
 * `onSelectPet` runs with the one that he picks.
 */
export function choosePet(
  owner: Owner,
  current: DeputyGS2C | undefined,
  { pet: standing }: Pick<TeamFighter, "pet">,
  onSelectPet: (pet: DeputyGS2C) => void,
): void {
  SoundUtils.ins.playClick();
  const onTipClose = (data: unknown): void => {
    if (!(data instanceof VQPetSelectTipsData) || data.type !== PetSelectEm.Team) return;
    E.ins.off(EventName.PET_SELECT_MSG, owner, onSelectPet);
    E.ins.off(EventName.TIPS_PANEL_CLOSE, owner, onTipClose);
  };
  const tips = FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP);
  Object.assign(tips, {
    type: PetSelectEm.Team,
    targetPet: current ?? null,
    except: standing.flatMap((pet) => fromJson(pet)?.id ?? []),
  }).show();
  E.ins.on(EventName.PET_SELECT_MSG, owner, onSelectPet);
  E.ins.on(EventName.TIPS_PANEL_CLOSE, owner, onTipClose);
}

/** The team's form has closed, maybe while he was choosing: others end the room, or set out. */
export function endChoice(): void {
  FGUIManager.ins.closePanel(UINameConst.VQTipsPetSelectView.uiName);
}
