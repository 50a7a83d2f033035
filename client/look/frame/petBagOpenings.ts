/** For bench/pets.bench.ts: the pet bag's opening, the script of the tap and of the frame that shows it. */
import { clock, tapText } from "../../../engine";
import { DeputyGS2C } from "../../message/game/DeputyGS2C";
import { DC } from "../../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { PetMgr } from "../../src/module/VQPet/PetMgr";
import { VQPetTbl } from "../../src/tbl";
import { draw, holdTime, inGame, play, until } from "../scene";

const FIRST_ID = 100_000;
const { uiName } = UINameConst.VQPetBagView;

export const begin = inGame(holdTime);

/** In ms, with no power known beforehand. The pets are of every kind, and one in ten is levelled. */
export async function timeOpenings(count: number, rounds: number): Promise<number[]> {
  const kinds = VQPetTbl.ARRAY;
  const length = count - PetMgr.getLineupPets().length;
  DC.selfVo.bagData.deputyBagData.deputyArr = Array.from({ length }, (_, at) => {
    const { id: cfgId, max_level } = kinds[(at * 7) % kinds.length];
    return DeputyGS2C.with({ id: FIRST_ID + at, cfgId, lv: at % 10 ? 1 : 1 + (at % max_level) });
  });
  DC.initDeputyDic();
  const times: number[] = [];
  for (let round = 0; round < rounds; round++) {
    PetMgr.inst._petPowerCache.clear();
    const start = performance.now();
    tapText("灵兽");
    clock.tick();
    times.push(performance.now() - start);
    await until(() => FGUIManager.ins.getActivePanel(uiName));
    await play(400);
    await draw();
    FGUIManager.ins.closePanel(uiName);
    await play(400);
  }
  return times;
}
