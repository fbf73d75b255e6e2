// The glade at night: sky, forest, the old oak and what grows by itself. The moon lights from the upper left; all that is warm comes from a flame.
import {seed,rnd,pick,times,each,sin,cos,lerp,mix,lit,haze,M,lin,rad,DOWN,ACROSS,body,path,line,oval,fade,at,blur,clip,stamp,curve,trace,scatter,blob,tube,rock,leafPath,crown,thicket,shrub,tuft,vine,glow,glint,ripple,blossom} from './shapes.mjs';
export const NIGHT='#141648', X=670, Y=1080, GIRTH=102;
export const MOSS=['#142C4C','#1A5058','#2E7C62','#62AE6C','#BCE49A'], BLUE=['#16184C','#1E2C68','#284880','#3C6C98','#74A4BC'], FAR=['#2C2C7C','#34388C','#40489C','#5060B0','#7080C8'],
  BARK=['#C09C88','#80585C','#4A3050','#281C3C'], SLATE=['#C4CCF4','#848CC8','#505094','#2C2C60'], BELL=['#DCD8FF','#9490FF','#5C54D0','#30288C'], WATER=['#9CECF4','#3C9CD8','#2C54B0','#1C2C74'];
export const shade=(x,y,a,b=a*.36)=>blur(5,.45,oval(x+a*.14,y+3,a,b,NIGHT));
export const pool=(x,y,r,o=.5,c='#FFF090')=>oval(x,y,r,r*.46,rad([[0,c,o],[.5,c,o*.5],[1,c,0]]));
export const fern=(x,y,k,p=MOSS)=>stamp('fern'+p[2].slice(1),()=>each([-68,66,-36,34,2],a=>{const f=t=>[sin(a*(.5+t*.7))*t*78,-cos(a*(.4+t*.8))*t*78],c=mix(p[2],p[4],.5-Math.abs(a)/190-a/500);
  return path(each(8,(_,t)=>each([-62,62],d=>leafPath(...f(.22+t*.74),22-t*12,a*(.4+t)-90+d,.62))),c,p[1],.7)+line(curve(times(5,(_,t)=>f(t))),c,2)}),x,y,k);
export const bluebells=(x,y,k)=>stamp('bluebells',()=>tuft(0,0,30,MOSS[2],7)+each([[-17,38,-1],[15,42,1],[-2,54,1]],([u,h,d])=>line(`M${u/3} 0Q${u} ${-h} ${u+d*11} ${-h}`,MOSS[3],2.5)
  +each(3,i=>at(u+d*(10-i*5),-h+i*10,1,path('M-6 11Q-5-1 0-1T6 11L2 9 0 12-2 9Z',body(BELL),BELL[3],1.1),-d*24))),x,y,k);
export const firefly=(x,y,k=1)=>stamp('firefly',()=>glow(0,0,17,'#E8FF80',.7)+oval(0,0,2.8,2.8,'#FFFFD8'),x,y,k);
const mossy=(x,y,r)=>rock(x,y,r,SLATE)+path(blob(x-r*.2,y-r*.4,r*.55,r*.2),MOSS[3],MOSS[2],1.5);

const balloon=()=>at(316,452,.5,glow(0,30,90,'#FFC060',.5)+line('M-13 52L-8 72M13 52L8 72',BARK[3],2)+path('M-10 70H10L8 85H-8Z',M.wood[2],BARK[3],2)
  +each([[66,M.rose],[44,M.peach],[18,M.rose]],([w,m])=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,lin([m[3],m[1],'#FFF0B0'],DOWN),m[3],2))+oval(0,59,4,7,'#FFF8C0'));
const sky=()=>path('M-660 0H1740V860H-660Z',lin(['#141450','#28287C','#5448A8','#9C78C4'],DOWN))+blur(34,.3,line('M-660 520Q100 60 1740 330','#9088E8',130))
  +each(260,()=>{const r=rnd(.9,2.4);return oval(rnd(-660,1740),rnd(0,600),r,r,pick(['#FFFFFF','#C8D0FF','#FFE8B8']))})
  +glow(250,440,330,'#B8C8FF',.6)+glow(250,440,120,'#FFF8E0',.9)+oval(250,440,64,64,lin(['#FFFFF4','#FFF2C8','#ECD8B4']))+fade(.4,each([[230,420,13],[272,452,16],[236,470,8],[270,408,6]],([x,y,r])=>oval(x,y,r,r*.9,'#D4C0B8')));
const fir=(x,y,k,c)=>at(x,y,k,path('M0-150Q10-116 26-100L14-100Q26-70 42-56L26-56Q38-24 58-8V60H-58V-8Q-38-24-26-56L-42-56Q-26-70-14-100L-26-100Q-10-116 0-150Z',c));
const birch=(x,y,k,lean)=>shade(x,y,40*k)+at(x,y,k,tube('M0-220Q-20-270-60-310M3-260Q30-300 54-340',7,SLATE)+path('M-19 0Q-8-120-9-350H10Q10-120 21 0Q0 10-19 0Z',lin(['#F0F0FF','#B4B8E8','#6C6CB0'],ACROSS),SLATE[3])
  +line(each(9,i=>`M${i%2?1:-10} ${-26-i*32}h9`),SLATE[3],4)+stamp('birch-crown',()=>crown(0,-390,128,100,MOSS.map((c,i)=>mix(c,BLUE[i],.5)),14)),lean)+fern(x+14,y+12,.7*k);
const DOE=['#F4C898','#C48868','#845060','#48284C'], FOX=['#FFC488','#E87C48','#A44840','#582438'];
const deer=(x,y,k,antlers)=>shade(x,y,66*Math.abs(k))+at(x,y,[k,Math.abs(k)],tube('M-40-62l-8 30 4 32M-26-60l-2 30 6 28M22-60V0M34-64l4 62',6,DOE)+oval(-55,-94,7,12,'#FFF4E8',DOE[3],2)
  +path('M-54-80Q-54-106-16-102L20-104Q28-120 30-146L52-140Q52-96 42-70Q30-50-10-56Q-52-48-54-80Z',body(DOE),DOE[3])+each(scatter(7,-16,-86,28,9),p=>oval(...p,3,2.4,'#FFF4E8'))
  +(antlers?tube('M36-166q-18-16-14-46m2 24l-16-8m14-6l10-12M50-166q16-18 12-46m-2 24l16-9m-14-5l-10-12',3,M.cream):'')+path(leafPath(32,-158,30,205,.6)+leafPath(54,-160,28,-30,.6),DOE[1],DOE[3],2)
  +path('M24-152Q26-172 46-170Q60-168 64-152L76-142Q74-130 52-132Q26-132 24-152Z',body(DOE),DOE[3])+oval(75,-141,4.5,4,DOE[3])+oval(50,-152,4,5,NIGHT)+oval(49,-154,1.4,1.4,'#FFFFFF'));
const fox=(x,y,k)=>shade(x,y,62*k)+at(x,y,k,oval(8,-26,50,30,body(FOX),FOX[3])+path('M56-26Q66 16-6 12Q-34 10-44-4Q0-16 30-14Q50-14 56-26Z',body(FOX),FOX[3])+path('M-44-4Q-30-8-16-10L-8-2-16 2-8 12Q-34 10-44-4Z','#FFF4E8',FOX[3],2)
  +path('M-56-34L-60-68-38-52H-24L-4-68-6-34Q-14-16-32-10Q-50-16-56-34Z',body(FOX),FOX[3])+path('M-55-32Q-38-30-32-14Q-26-30-7-32Q-14-16-32-10Q-50-16-55-32Z','#FFF4E8')+line('M-48-36q5 5 10 1M-26-35q5 4 10-1',FOX[3],2.2)+oval(-32,-13,4,3,FOX[3]));
const menhir=(x,y,k,turn)=>shade(x,y,50*k)+at(x,y,k,path('M-38 0Q-46-90-24-138Q0-160 24-134Q44-80 40 0Q0 14-38 0Z',body(SLATE),SLATE[3],3)+path('M-30-122Q-8-166 24-134Q18-118 4-126Q-8-104-16-120Z',MOSS[3],MOSS[1],2)+glow(0,-66,44,'#80F0F0',.5)
  +line(curve(times(18,i=>[cos(i*50)*i*1.3,-66+sin(i*50)*i*1.5])),'#D0FFFC',3.5),turn)+tuft(x-20,y+8,30,MOSS[3],6);
const brook=()=>{const d='M-400 900C-420 1000-250 980-280 1070S-470 1180-430 1300-620 1480-700 1500';
  return thicket(-400,780,1.5,MOSS.map((c,i)=>mix(c,BLUE[i],.5)))+line(d,MOSS[1],124,.6)+line(d,MOSS[0],96)+line(d,WATER[2],88)+blur(9,.9,line(d,WATER[1],44))+each([[-470,800,74],[-326,806,70],[-400,760,70],[-492,880,62],[-306,884,56]],r=>mossy(...r))
    +path('M-432 764Q-400 750-368 764Q-356 830-354 916H-446Q-444 830-432 764Z',lin([WATER[1],WATER[0],'#FFFFFF'],DOWN),WATER[2])+line('M-420 780l-7 90M-400 772v60M-382 790l6 100M-404 850v50','#FFFFFF',4,.8)+glow(-400,910,110,WATER[0],.5)
    +each(7,(i,t)=>oval(lerp(-450,-350,t),916+i%2*7,16,11,'#F0FCFF'))+each([[-350,990],[-290,1070],[-380,1160],[-440,1270],[-500,1400]],p=>ripple(...p,26))+each([[-230,1030,26],[-350,1060,20],[-350,1230,30],[-500,1240,24],[-430,1420,32]],r=>mossy(...r))
    +each([[-440,1010],[-224,1110],[-470,1190],[-372,1320],[-560,1370],[-540,1520]],(p,i)=>i%2?fern(...p,.7):tuft(...p,48,MOSS[3],7))};
// The trodden way: soft at its edges, pale where the moon finds it, with pebbles and tufts along it.
const wayside=()=>{const at=t=>{const y=lerp(1180,1960,t);return [500+24*sin((y-1180)*1.1)-Math.max(0,y-1420)*.17,y]},band=w=>curve([...trace(t=>{const [x,y]=at(t);return [x-w*(.8+.35*t),y]},12),...trace(t=>{const [x,y]=at(1-t);return [x+w*(1.15-.35*t),y]},12)],true);
  return path(band(58),'#58507C','#2C5C64',5)+path(band(50),'#9C8898')+blur(9,.9,path(band(24),'#D8BCA8'))
    +each(46,(_,t)=>{const [x,y]=at(t),u=x+rnd(-40,40),r=rnd(4,9);return oval(u+1,y+3,r,r*.55,NIGHT)+oval(u,y,r,r*.55,pick([SLATE[1],SLATE[2],'#7C98A4']))+oval(u-r*.2,y-r*.15,r*.5,r*.2,SLATE[0])})
    +each(30,(i,t)=>{const [x,y]=at(t);return tuft(x+(i%2?1:-1)*rnd(50,64),y+rnd(-8,8),rnd(16,28),pick([MOSS[2],MOSS[3]]),5)})};
// The clearing before the oak lies in full moonlight and stays calm. High grass stands around it: lit where it lies behind, dark where it rises before the light.
const RIM=[[24,1262],[76,1186],[190,1142],[340,1126],[480,1104],[640,1074],[850,1082],[1010,1130],[1086,1216],[1076,1330],[990,1420],[830,1476],[640,1504],[450,1500],[352,1452],[250,1392],[120,1360],[40,1322]];
const clearing=()=>{const d=curve(RIM,true),edge=RIM.flatMap((p,i)=>{const q=RIM[(i+1)%RIM.length],k=Math.ceil(Math.hypot(q[0]-p[0],q[1]-p[1])/17);return times(k,j=>[lerp(p[0],q[0],j/k),lerp(p[1],q[1],j/k)])});
  const tall=(x,y,c,k)=>stamp('tall'+c.slice(1),()=>tuft(0,0,30,c,7),x,y,k);
  return line(d,'#1C4858',13)+path(d,rad([[0,'#D4F2A4'],[.45,'#A0DC94'],[1,'#5CB484']],[.46,.4,.6]),'#3C9074',7)
    +blur(5,.35,each(scatter(13,570,1270,340,130),p=>path(blob(...p,rnd(36,80),rnd(7,13)),'#ECFCBC')))
    +each(edge.sort((p,q)=>p[1]-q[1]),([x,y],i)=>y<1270?tall(x,y+5,i%3?'#4CA47C':'#74C488',rnd(.6,.95)):tall(x,y+13,i%3?'#1E5860':'#2C7468',rnd(.9,1.35)))};
const DUSK=MOSS.map((c,i)=>mix(c,BLUE[i],.35));
const land=()=>{seed(3);return each(54,(i,t)=>fir(lerp(-680,1760,t)+rnd(-14,14),660+24*sin(i*37),rnd(.6,1.05),'#4C48A4'))+each(17,(i,t)=>thicket(lerp(-660,1740,t),700+14*sin(i*77),1.3,FAR,i%2))
  +blur(22,.5,path('M-700 690H1780V760H-700Z','#9C9CE8'))+path('M-660 760H1740V1920H-660Z',lin([[0,'#28507C'],[.16,'#245470'],[.5,'#20545C'],[.75,'#1A3C54'],[1,'#142848']],DOWN))
  +each(16,(i,t)=>thicket(lerp(-660,1740,t)+rnd(-20,20),790+16*sin(i*100)+(i>6&&i<12?50:0),1.35,BLUE,i%2))+each([[820,920],[980,910],[520,900],[1120,900]],(p,i)=>thicket(...p,1.1,BLUE,i%2))
  +pool(560,1200,760,.5,'#58A884')+pool(-200,1260,380,.6,'#7CC49C')+pool(1380,1180,440,.6,'#7CC49C')+blur(8,.22,each(46,()=>path(blob(rnd(-660,1740),rnd(940,1650),rnd(40,100),rnd(12,22)),pick([MOSS[0],MOSS[3]]))))
  +each(330,()=>{const y=rnd(900,1750),c=pick([1,3]);return stamp('grass'+c,()=>tuft(0,0,16,mix(MOSS[c],MOSS[2],.25),4)+tuft(18,5,11,mix(MOSS[c],MOSS[2],.25),3),rnd(-660,1740),y,y/1250)})
  +clearing()+wayside()+brook()+birch(-600,1010,1.3,3)+birch(-150,930,1.05,-3)+birch(1660,1060,1.4,-3)+birch(1500,900,1,2)
  +menhir(1300,1040,1.1,-4)+menhir(1430,1070,1.35,2)+menhir(1200,1130,.85,-7)+menhir(1560,1190,1,6)+birch(1740,1420,1.5,-2)+fox(1370,1250,1.25)+deer(-130,1290,1.15,1)+deer(-240,1400,.7)
  +each([[-560,1130,9],[-90,1480,9],[1250,1420,14],[1560,1400,14],[-20,1110,5],[1100,1010,5],[-330,1540,9],[800,1590,26],[1010,1540,12],[190,1590,22]],([x,y,k])=>pool(x,y-14,k*13,.4,BELL[1])+each(scatter(k,x,y,k*9,k*3),p=>bluebells(...p,rnd(.85,1.15))))
  +each([[60,1200],[1010,1100],[120,900],[-200,1160],[1160,1260],[1480,1300],[-560,1260]],([x,y])=>each(scatter(5,x,y,36,14),([u,v])=>tuft(u,v+9,15,MOSS[2])+blossom(u,v,rnd(5,7.5),haze(M.white,.3,BELL[1]))))
  +each([[1090,1300,1.5],[1110,1420,1.7],[-60,1336,1.2],[0,1352,.95],[930,1680,1.4],[1020,1660,1.7],[610,1690,1.1],[680,1676,1.5],[10,1590,1.5],[80,1640,1.2],[290,1690,1.4],[360,1704,1]],p=>shrub(...p,DUSK))
  +each([[30,900],[440,900],[-230,900],[1060,1130],[1060,1350],[1140,1330],[1680,1300],[-620,1330],[1420,1530],[620,1530],[1040,1520]],p=>fern(...p,rnd(.75,1.05)))};

const TRUNK=`M${X-190} ${Y+22}Q${X-GIRTH} ${Y-10} ${X-GIRTH} ${Y-130}V620Q560 540 440 480L400 420 450 410Q520 470 590 490Q610 420 570 330H640L668 410 700 330H770Q730 420 750 490Q860 480 930 420L1090 440V470L950 476Q790 540 ${X+GIRTH} 620V${Y-130}Q${X+GIRTH} ${Y-20} ${X+210} ${Y+20}`
  +`Q${X+150} ${Y+40} ${X+90} ${Y+22}Q${X+100} ${Y+66} ${X+120} ${Y+84}Q${X+40} ${Y+74} ${X+10} ${Y+44}Q${X-40} ${Y+56} ${X-80} ${Y+28}Q${X-140} ${Y+44} ${X-190} ${Y+22}Z`;
const owl=(x,y)=>at(x,y,1,path('M-19-50L-8-44H8L19-50Q28-8 10 0H-10Q-28-8-19-50Z',body(DOE),DOE[3],2)+oval(0,-12,11,11,DOE[0])+each([-9,9],u=>oval(u,-32,9,9,'#FFF0B8',DOE[3],1.4)+oval(u,-32,4.5,4.5,NIGHT)+oval(u-1.5,-34,1.4,1.4,'#FFFFFF'))+path('M-3-27h6l-3 8Z',M.gold[2]));
const oak=()=>{seed(5);return blur(16,.45,oval(X+110,Y+34,290,80,NIGHT))+crown(760,420,380,140,BLUE.map((c,i)=>mix(c,MOSS[i],.4)),26)
  +path('M730 560Q850 664 950 612Q1020 580 1130 590V612Q1030 606 966 640Q850 700 730 690Z',lin([BARK[0],BARK[1],BARK[2]],DOWN),BARK[3],5)+crown(1110,588,112,54,MOSS,9)+path(TRUNK,lin([[0,BARK[1]],[.2,BARK[0]],[.5,BARK[1]],[.9,BARK[2]],[1,BARK[2]]],[540,0,800,0],true),BARK[3],5)
  +clip(TRUNK,each(44,()=>{const x=rnd(-96,96),y=rnd(440,1050),d=curve(times(4,i=>[X+x*(1+Math.max(0,y+i*36-990)/150)+rnd(-5,5),y+i*36]));return line(d,BARK[3],rnd(2.5,5),.45)+at(-4,0,1,line(d,BARK[0],2,.35))})
    +line('M420 430Q500 490 570 540M780 540Q860 490 940 448L1060 452',BARK[3],4,.5)+blur(16,.6,oval(700,470,300,50,NIGHT))+each([[520,1092],[790,1150],[840,1092],[600,1106]],p=>path(blob(...p,44,15),MOSS[2],MOSS[1],2)))
  +vine(t=>[X-70+22*sin(t*520),Y+10-t*260],24,MOSS,18)+crown(1010,330,250,118,MOSS,17)+crown(520,320,180,116,MOSS,14)+crown(750,250,290,160,MOSS,26)+crown(1110,440,110,62,MOSS,7)+crown(420,400,70,48,MOSS,5)+crown(690,350,130,50,MOSS,7)+owl(478,484)};
const border=()=>{seed(8);const deep=MOSS.map((c,i)=>mix(c,[NIGHT,BLUE[1],BLUE[2],'#3C8C98','#8CD8C0'][i],.5));
  return each([-600,-400,-190,10,200,680,880,1080,1290,1500,1700],x=>shrub(x,1790+rnd(-30,30),2.7,deep))+each([-520,-260,40,1040,1330,1620],x=>fern(x,1770,2,deep))+each([-470,-90,150,760,1010,1240,1560],x=>pool(x,1860,240,.45,BELL[1]))
    +each([-560,-300,-40,140,640,940,1120,1400,1660],x=>fern(x,1950,2.6,deep)+bluebells(x+rnd(-50,50),1930,2.7))+each([[250,1800],[700,1760],[900,1850],[60,1710],[-300,1740],[1300,1740],[1500,1850]],p=>firefly(...p,2.2))};

export const scenery={
  back:{sky, stars:()=>each([[-520,380],[-290,330],[-60,470],[60,300],[340,200],[120,150],[1330,360],[1440,440],[1600,340],[1260,520]],p=>glow(...p,26,'#C8D0FF',.6)+glint(...p,Math.round(rnd(8,14)))), balloon, land:()=>land()+oak(),
    fireflies:()=>each(70,()=>firefly(rnd(-640,1720),rnd(660,1500),rnd(.6,1.2)))},
  front:{border}};
