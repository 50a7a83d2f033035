import { single } from "../../src/single";
import { voLoginData } from "./vo/voLoginData";

/** What the login leaves for the game. */
export const zvgameconfig = {
  get LoginVo(): voLoginData {
    return single(voLoginData);
  },
};
