/** The answer to one question. */
export class OneQuestionnaireData {
  cfgId = 0;
  str = ""; // in the player's own words
  answers: number[] = []; // the options chosen
}
