/** Warns staff who see the balance that the school's AI credits run out. No balance comes in yet. */
export const AiCreditsNotice = () => null;
