/** For the tests of the pages on which a pet grows. */
import { expect } from "vitest";
import type { DeputyGS2C } from "../client/message/game/DeputyGS2C";
import type { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import { DC } from "../client/src/manager/DataCenter";
import { EventName } from "../client/src/manager/EventName";
import { type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { PetMgr } from "../client/src/module/VQPet/PetMgr";
import type { PetDescTab } from "../client/src/module/VQPetDesc/PetDescTab";
import type { Player } from "../server/Player";
import { until } from "./bench";
import { heard } from "./heard";
import { opened } from "./walking";

export const petOf = (cfgId: number): DeputyGS2C => DC.getDeputyArrByCfgId(cfgId, true, true)[0];

/** The view of that tab, in the detail window of the player's first pet of a kind. */
export async function openPage<V extends FUIBase>(
  cfgId: number,
  tab: PetDescTab,
  page: UIInfo<V>,
): Promise<V> {
  const arranged = heard(EventName.PET_DESC_PAGE_ARRANGED);
  PetMgr.openPetDescView(petOf(cfgId).id, tab, PetMgr.getAllPets());
  await opened(UINameConst.VQPetDescMainView);
  const view = (await until(() => arranged.at(-1)))[1] as V;
  expect(view.pageCtrl?.uiInfo).toBe(page);
  return view;
}

/** Client and server hold the same pets, equipment and talents. */
export function expectSamePets({ data }: Player): void {
  const herdOf = ({ deputyData, bagData, userPetTaletData }: UserDataGS2C) =>
    JSON.stringify(
      [
        [
          ...deputyData.deputyPosArr.map(({ deputy }) => deputy),
          ...bagData.deputyBagData.deputyArr,
        ].sort((a, b) => a.id - b.id),
        bagData.depEquArr,
        userPetTaletData,
      ],
      (key, value: unknown) => (key === "combatPower" || key === "createguid" ? undefined : value),
    );
  expect(JSON.parse(herdOf(DC.selfVo))).toEqual(JSON.parse(herdOf(data)));
}
