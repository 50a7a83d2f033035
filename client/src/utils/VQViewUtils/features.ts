import type { CustomIndexEm } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { type Game, game } from "../../game";

/**
 * What the shared view functions ask of features. Before one is loaded nobody answers; a manager
 * that enters itself in `game` is checked against its line here.
 */
interface Features {
  DataCenter?: {
    ins: { selfVo: UserDataGS2C; getCustomData?(index: CustomIndexEm, key: string): unknown };
  };
  JumpView?: { jump(moduleID: number): unknown };
  VQMagicWeaponMgr?: {
    getActiveSuitDatas(
      weapons: AntiqueUserData,
    ): readonly { suitId: number; wearCount: number; minQuality: number }[];
  };
  VQTeamCtrl?: { getCurrTeamCfg(): { fight_bgm?: number | null } | null | undefined };
}

export const features: Features & Partial<Game> = game;
