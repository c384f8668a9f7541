/*
 * Holds complaintIn to two sets of sentences, in English, Swahili, Italian, German and French:
 * complaints that must come out as their exact kind, and wishes that must come out as nothing.
 * Both sets use the same vocabulary of food, rooms and payment, so a phrase added to the rules can
 * break either one.
 */
import { expect, test } from 'vitest';
import { type Complaint, complaintIn } from './complaints';

/**
 * The Record type asks for an entry for every kind of complaint, so a new kind doesn't compile
 * until it has sentences here.
 */
const HEARD: Record<Complaint, string[]> = {
  money: [
    'I paid twice',
    'i payed twise',
    'mpesa took my money twice',
    'M-Pesa took my money',
    'money deducted but no booking',
    'paid but not confirmed',
    'where is my refund',
    'nimelipa mara mbili',
    'pesa imekatwa lakini hakuna booking',
    'ho pagato due volte',
    'doppelt abgebucht',
    'Geld abgebucht, aber keine Buchung',
    'j’ai payé deux fois',
  ],
  meal: [
    'my food has not arrived',
    'food is late',
    'where is my dinner',
    'the pizza hasn’t come',
    'chakula hakijafika',
    'chakula kimechelewa',
    'il cibo non è arrivato',
    'mein Essen ist noch nicht da',
    'mon repas n’est pas arrivé',
    'complaint about the food',
  ],
  stay: [
    'complaint about my room',
    'my room is dirty',
    'reclamo per la camera',
    'Beschwerde über mein Zimmer',
    'plainte sur ma chambre',
    'malalamiko kuhusu chumba',
  ],
  any: ['I want to complain', 'malalamiko'],
};

// Sentences that got another kind, or none, are left over, so a failure prints them.
test.each(Object.entries(HEARD))('whoever complains is heard: %s', (kind, texts) => {
  expect(texts.filter(text => complaintIn(text) !== kind)).toEqual([]);
});

test('whoever wants to have something does not complain', () => {
  const wishes = [
    'late dinner for two',
    'food late at night',
    'is it too late for dinner',
    'where is my hotel',
    'double room paid by card',
    'can I pay in two parts',
    'twice a week boat to Shela',
    'order food',
    'cold beer',
    'room with no meals',
    'house for sale',
    'pay with mpesa',
    'breakfast delivered tomorrow',
    'Doppelzimmer mit Frühstück',
    'cena per due',
    'late checkout with breakfast',
    'how much is it to be paid for two nights',
    'boat taken twice daily',
    'ni salama kulala nje',
    'a room not far from the beach',
  ];
  // A kind is a non-empty string and therefore truthy, so whatever stays in the list was wrongly
  // heard as a complaint.
  expect(wishes.filter(complaintIn)).toEqual([]);
});
