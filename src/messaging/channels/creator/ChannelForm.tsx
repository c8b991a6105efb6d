/*
 * Draws the form of a new channel: its name, its audience and, for staff, who belongs and who may
 * write. The controls write to the draft in `creation` through `edit` or `choose`, and the tile
 * texts are worked out from that draft and the reads on each render, so none of them is stored.
 * The tiles for picked staff and for senders open another step, and what was picked there comes
 * back as the second line of the tile.
 */
import { ScrollView, View } from 'react-native';
import { hasFailed } from '#/api/read';
import { Input, Labeled, Switch, Text, type GlyphName } from '#/ui';
import { plural } from '#/ui/dates';
import { space } from '#/ui/theme';
import type { ChannelCreation } from './creation';
import { audienceChoices, TITLE_MAX, type AudienceChoice } from './draft';
import { RadioTile } from './RadioTile';

// What the tiles say for whom a channel can be.
type Tile = { icon: GlyphName; title: string; meta: string };

/**
 * Takes false for nobody picked, which lets callers write `count > 0 && plural(...)`.
 */
const pickedMeta = (picked: string | false) => (picked ? `${picked} · zmień` : 'Wskaż z listy');

/**
 * Shows the chosen course by its title once it is found among the courses. With no choice, or an
 * id that is not in the list, the tile falls back to telling how the read stands.
 */
function courseTile({ draft, courses, students }: ChannelCreation): Tile {
  const course = courses.find(({ courseId }) => courseId === draft.courseId);
  if (course)
    return { icon: 'book', title: `Kurs · ${course.title ?? 'bez nazwy'}`, meta: 'Nowi kursanci dołączą sami' };
  // The order matters: courses at hand win over a failure, and a failure over the absence of data.
  // What remains is a finished read without courses, or one still loading.
  const meta = () => {
    if (courses.length > 0) return 'Wybierz kurs — nowi kursanci dołączą sami';
    if (hasFailed(students)) return 'Nie udało się pobrać kursów';
    return students.data ? 'Nie masz kursów z kursantami' : 'Wczytywanie kursów…';
  };
  return { icon: 'book', title: 'Kurs', meta: meta() };
}

/**
 * The switch covers each `AudienceChoice` without a default, so a new choice that is not handled
 * here shows up as a type error on the return type.
 */
function audienceTile(choice: AudienceChoice, creation: ChannelCreation): Tile {
  const { draft, students, isAdmin } = creation;
  const { length: picked } = draft.memberIds;
  // Undefined until the students are read, which leaves the number out of a tile instead of
  // showing 0.
  const count = students.data?.people.length;
  switch (choice) {
    case 'COURSE':
      return courseTile(creation);
    case 'MANUAL': {
      const meta = pickedMeta(picked > 0 && plural(picked, 'wybrany', 'wybranych', 'wybranych'));
      return { icon: 'user', title: 'Wybrani kursanci', meta };
    }
    case 'MY_STUDENTS': {
      // Tests for false and undefined by name, since `filter(Boolean)` would also drop a true
      // count of 0. For an admin the number is left out here and stands on the tile for the whole
      // school. With 12 students a teacher reads "Każdy, kogo uczysz · 12".
      const meta = ['Każdy, kogo uczysz', !isAdmin && count].filter((part) => part !== false && part !== undefined);
      return { icon: 'users', title: 'Moi kursanci', meta: meta.join(' · ') };
    }
    case 'ALL_STUDENTS': {
      const meta = ['Cała szkoła', count].filter((part) => part !== undefined).join(' · ');
      return { icon: 'users', title: 'Wszyscy kursanci', meta };
    }
    case 'STAFF':
      return { icon: 'briefcase', title: 'Kadra', meta: 'Nauczyciele i administracja' };
  }
}

/**
 * Two ids give "2 wybrane osoby · zmień", none gives "Wskaż z listy".
 */
function pickedStaffMeta({ length }: readonly string[]) {
  return pickedMeta(length > 0 && plural(length, 'wybrana osoba', 'wybrane osoby', 'wybranych osób'));
}

/**
 * The person making the channel is named apart from the number: two ids read "Ty i 2 osoby ·
 * zmień", so the channel has three senders.
 */
const sendersMeta = ({ length }: readonly string[]) =>
  length > 0 ? `Ty i ${plural(length, 'osoba', 'osoby', 'osób')} · zmień` : 'Tylko Ty · dodaj nadawców';

/** What the switch between a channel and a group means. */
function broadcastText({ draft: { choice, staffBroadcast }, isAdmin }: ChannelCreation): string {
  // For staff the text follows the switch. For students there is nothing to switch, so it tells
  // how the message arrives, which differs between an admin and a teacher.
  if (choice === 'STAFF')
    return staffBroadcast ? 'Piszą tylko nadawcy, reszta kadry czyta.' : 'Wyłączony: każdy z kadry pisze w grupie.';
  return isAdmin
    ? 'Kursanci nie widzą się nawzajem. Twoi kursanci dostaną wiadomość w rozmowie z Tobą, pozostali w „Ogłoszeniach szkoły”.'
    : 'Kursanci nie widzą się nawzajem. Każdy dostanie wiadomość w swojej rozmowie z Tobą.';
}

/** The name of a channel, and whom it is for. */
export function ChannelForm({ creation, height }: { creation: ChannelCreation; height: number }) {
  const { draft, edit, setStep, choose, isAdmin } = creation;
  const { title, choice, staffRule, staffBroadcast } = draft;
  // Governs the rest of the form. A channel for students shows the switch on and locked whatever
  // `staffBroadcast` holds; for staff it can be turned, and the senders tile appears only while it
  // is on, as in a group everyone writes.
  const isStaff = choice === 'STAFF';
  // Used twice: as the caption under the switch and within its accessible name, so a screen reader
  // tells what the switch does.
  const text = broadcastText(creation);
  // The name field stops at twice `TITLE_MAX`, so typing alone does not keep a title within
  // `TITLE_MAX`.
  return (
    <ScrollView
      {...creation.scroll}
      style={{ height, flexShrink: 1 }}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ gap: space.lg, paddingBottom: space.sm }}
    >
      <Labeled label="Nazwa">
        <Input
          aria-label="Nazwa kanału"
          placeholder="np. Matura 2027"
          maxLength={2 * TITLE_MAX}
          value={title}
          onChangeText={(next) => edit({ title: next })}
        />
      </Labeled>
      <Labeled label="Do kogo">
        <View role="radiogroup" aria-label="Do kogo" style={{ gap: space.sm }}>
          {audienceChoices(isAdmin).map((one) => (
            <RadioTile
              key={one}
              {...audienceTile(one, creation)}
              selected={one === choice}
              onPress={() => choose(one)}
            />
          ))}
        </View>
      </Labeled>
      {isStaff && (
        <Labeled label="Kto z kadry">
          <View role="radiogroup" aria-label="Kto z kadry" style={{ gap: space.sm }}>
            <RadioTile
              icon="briefcase"
              title="Cała kadra"
              meta="Nauczyciele i administracja, także nowi"
              selected={staffRule === 'ALL_STAFF'}
              onPress={() => edit({ staffRule: 'ALL_STAFF' })}
            />
            <RadioTile
              icon="user"
              title="Wybrani z kadry"
              meta={pickedStaffMeta(draft.staffIds)}
              selected={staffRule === 'MANUAL'}
              onPress={() => {
                // The rule changes at once, before anyone is ticked, so going back without a tick
                // leaves 'MANUAL' with an empty list. Pressing the tile when it is already
                // selected opens the list again.
                edit({ staffRule: 'MANUAL' });
                setStep('staff');
              }}
            />
          </View>
        </Labeled>
      )}
      <View style={{ gap: space.xs }}>
        <Switch
          label="Kanał nadawczy"
          accessibilityLabel={`Kanał nadawczy. ${text}`}
          value={!isStaff || staffBroadcast}
          locked={!isStaff}
          onChange={(next) => edit({ staffBroadcast: next })}
        />
        <Text variant="caption" tone="muted">
          {text}
        </Text>
      </View>
      {isStaff && staffBroadcast && (
        <RadioTile
          icon="megaphone"
          title="Nadawcy"
          meta={sendersMeta(creation.lists.senders.ids)}
          selected={creation.lists.senders.ids.length > 0}
          onPress={() => setStep('senders')}
        />
      )}
    </ScrollView>
  );
}
